/*
 * Shows a guide step's tooltip at an element of the screen. Items listen to TriggerTooltip of the
 * steps they name; when GuideManager raises it, ShowTooltip checks that the element fits, brings
 * it into view and hands the step's data to TooltipManager. The award and store variants also
 * match the step's ProductId against their own item. They announce that item once they listen, so
 * that a step already waiting for it can be raised again. The popup variant changes the depth of
 * the tooltip camera around this.
 */
#include "app/guide/GuideInteractionItem.h"

#include "app/core/events/GlobalEventDispatcher.h"
#include "app/core/utilities/Extensions.h"
#include "app/guide/GuideManager.h"
#include "app/home/sections/RewardSpotlightItem.h"
#include "app/rewards/awards/AwardItemView.h"
#include "app/rewards/awards/AwardsController.h"
#include "app/store/views/StoreProductView.h"
#include "app/ui/lists/scroll/SnapScrollView.h"
#include "app/ui/lists/widgets/ScrollRectExtension.h"
#include "app/ui/tooltips/TooltipManager.h"
#include "engine/scene/ComponentTable.h"
#include "engine/ui/controls/Button.h"
#include "engine/ui/controls/ScrollArea.h"
#include "engine/ui/layout/Rectangle.h"

namespace Corvid {
COMPONENT(GuideInteractionItem, FIELD(GuideStepBlueprint, "guideStepBlueprint"),
          FIELD(DiscoverableGuide, "discoverableGuide"), FIELD(tooltipAttachTransform),
          FIELD(questionAttachTransform), FIELD(tooltipPointerEventHandler), FIELD(forceInteractElement),
          FIELD(ScrollRectExtension, "scrollRectExtension"))
COMPONENT(GuideAwardInteractionItem, FIELD(AwardItem, "awardItem"), FIELD(snapScrollView),
          FIELD(awardsController), BASE(GuideInteractionItem))
COMPONENT(GuideStoreInteractionItem, FIELD(StoreItem, "storeItem"), BASE(GuideInteractionItem))
COMPONENT(GuidePopupInteractionItem, BASE(GuideInteractionItem))

static constexpr double USUAL_DEPTH = 80, DEPTH_ABOVE_POPUPS = 100;

void GuideInteractionItem::OnCreated() {
  // Only a NOTIFICATION guide is started by a press, and forceInteractElement must then be set,
  // since it is used unchecked.
  const bool startsGuide = DiscoverableGuide && DiscoverableGuide->Type == GuideTypes::NOTIFICATION;
  if (startsGuide) Listen(forceInteractElement->Clicked, &GuideInteractionItem::OnForceInteractElementClick);
}

void GuideInteractionItem::OnStarted() {
  // ShowTooltip and HideTooltip are virtual, so subscribing to them here runs a variant's
  // override.
  for (const auto& step : GuideStepBlueprint)
    Listen(step->TriggerTooltip, &GuideInteractionItem::ShowTooltip);
  if (const Ref<TooltipManager> tooltips = TooltipManager::Instance())
    Listen(tooltips->OnHide, &GuideInteractionItem::HideTooltip);
}

void GuideInteractionItem::OnForceInteractElementClick() {
  // GuideManager looks the guide up by its Type and ignores the press while another guide is
  // running.
  GlobalEventDispatcher::Dispatch(GuideInteractionEvent{DiscoverableGuide});
}

// Steps about free rewards are for one kind of entry each.
bool GuideInteractionItem::ConfigureGuideInteraction(const GuideBlueprintSO& step) {
  using Reward = RewardSpotlightData::Type;
  const bool isClaim = step.InteractionType == GuideInteractionType::CLAIM;
  if (!isClaim && step.InteractionType != GuideInteractionType::MYSTERYBOX) return true;
  const Ref<RewardSpotlightItem> entry = GetObject()->Get<RewardSpotlightItem>();
  if (!entry) return false;
  // The result is also left in the component's enabled state: a CLAIM step turns it on at a
  // TimedClaimable entry, a MYSTERYBOX step at a MysteryBox one, and a mismatch turns it off.
  SetEnabled(entry->GetRewardType() == (isClaim ? Reward::TimedClaimable : Reward::MysteryBox));
  return IsEnabled();
}

void GuideInteractionItem::ShowTooltip(GuideBlueprintSO& step) {
  if (!ConfigureGuideInteraction(step)) return;
  BringIntoView();
  ShowAttached(step);
  // Only a step that was shown is unsubscribed; one refused above can still be raised again.
  step.TriggerTooltip.Remove(this, &GuideInteractionItem::ShowTooltip);
}

// On a screen that has just opened, the list jumps to the entry: nobody has seen it elsewhere.
void GuideInteractionItem::BringIntoView() const {
  if (!ScrollRectExtension) return;
  const Ref<GuideManager> guides = GuideManager::Instance();
  // The step before the current one decides. At currentStep 2, a NAV step at index 1 means a jump;
  // at currentStep 0 there is none before it, and the check keeps the index from wrapping around.
  const bool hasJustArrived =
      guides->currentStep > 0 &&
      guides->GuideSteps[size_t(guides->currentStep) - 1]->InteractionType == GuideInteractionType::NAV;
  if (hasJustArrived)
    ScrollRectExtension->JumpToPosition();
  else
    ScrollRectExtension->ScrollToPosition(1);
}

void GuideInteractionItem::ShowAttached(GuideBlueprintSO& step) const {
  TooltipDisplaySettings settings = step.GetTooltipDisplaySettings();
  // A tap anywhere goes on where nothing can be pressed, as for what is sold out.
  if (forceInteractElement && forceInteractElement->IsActive() && forceInteractElement->IsInteractable())
    settings.ForceInteractionElement = forceInteractElement;
  TrackerTooltipData tracked = step.GetTooltipData();
  // The step only asks about the mystery box: claiming it would celebrate behind the question.
  const bool isQuestion = step.InteractionType == GuideInteractionType::MYSTERYBOX;
  tracked.RectTransform =
      isQuestion && questionAttachTransform ? questionAttachTransform : tooltipAttachTransform;
  // A question gets no handler for touches, so that they aren't passed on to the mystery box.
  if (!isQuestion) tracked.PointerEventHandler = tooltipPointerEventHandler;
  TooltipManager::Instance()->ShowTrackerTooltip(step.GetData(), &settings, tracked);
  // This has to follow the call above, which receives the settings by address. GuideManager then
  // reads closeMode to choose whether it waits for the tooltip or for the celebration.
  step.closeMode = settings.CloseModes;  // the tooltip may have added one
}

// ---- Awards

void GuideAwardInteractionItem::OnStarted() {
  // Listening comes first: GuideManager may answer the event below by raising the step at once,
  // which would otherwise go unheard here.
  GuideInteractionItem::OnStarted();
  if (const auto& award = AwardItem->GetModel())
    GlobalEventDispatcher::Dispatch(ItemReadyEvent{award->GetDefinitionId()});
}

int GuideAwardInteractionItem::GetAwardsIndex() const {
  return IEnumerableExtensions::IndexOf(awardsController->GetModels(), AwardItem->GetModel());
}

void GuideAwardInteractionItem::ShowTooltip(GuideBlueprintSO& step) {
  const auto& award = AwardItem->GetModel();
  if (!award || award->GetDefinitionId() != step.ProductId) return;
  // The award's place among the controller's models serves as its index in the carousel. If it
  // isn't found there, the tooltip is shown without a jump.
  if (const int index = GetAwardsIndex(); index >= 0) snapScrollView->JumpToIndex(index);
  ShowAttached(step);
}

// ---- Products

// A list of products is filled by code, so that its content can't name the area that they lie in.
void GuideStoreInteractionItem::OnStarted() {
  static constexpr double GLIDE_TIME = 0.3;
  // This is set up before the base starts to listen, because a step raised from then on may scroll
  // through it.
  ScrollRectExtension.Try(&Corvid::ScrollRectExtension::Initialize, GetObject()->GetAbove<ScrollArea>(),
                          nullptr, tooltipAttachTransform, GLIDE_TIME);
  GuideInteractionItem::OnStarted();
  GlobalEventDispatcher::Dispatch(ItemReadyEvent{StoreItem->GetProductId()});
}

void GuideStoreInteractionItem::ShowTooltip(GuideBlueprintSO& step) {
  // A step for another product stays subscribed, as only the base's ShowTooltip removes it.
  if (step.ProductId == StoreItem->GetProductId()) GuideInteractionItem::ShowTooltip(step);
}

// ---- Popups

void GuidePopupInteractionItem::ShowTooltip(GuideBlueprintSO& step) {
  // The depth is raised first, so that the tooltip is already above the popup when it appears.
  TooltipManager::Instance()->SetTooltipCameraDepth(DEPTH_ABOVE_POPUPS);
  GuideInteractionItem::ShowTooltip(step);
}

void GuidePopupInteractionItem::HideTooltip() {
  // This runs when tooltips hide and when the item is disabled, so the usual depth returns even if
  // the popup goes first. Try allows for a manager that is already gone.
  TooltipManager::Instance().Try(&TooltipManager::SetTooltipCameraDepth, USUAL_DEPTH);
}
}  // namespace Corvid
