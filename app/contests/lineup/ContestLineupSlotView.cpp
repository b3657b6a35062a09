/*
 * Shows one slot of a lineup: its title, its card or an empty place, and the buttons that its
 * state allows. Show keeps a copy of the slot's data, which the card loading and the tap handlers
 * work from until Hide drops it. A card whose model comes with the data is drawn at once;
 * otherwise it is fetched by its id. For that, shownCardId prevents a second request for the same
 * card, and cardLoading keeps a late answer from replacing newer content.
 */
#include "app/contests/lineup/ContestLineupSlotView.h"

#include "app/collectibles/models/CollectibleModel.h"
#include "app/collectibles/removable/CollectibleSlotView.h"
#include "app/contests/IContestsService.h"
#include "app/contests/lineup/ContestSlotTitle.h"
#include "app/core/text/TermLookup.h"
#include "app/net/ServiceLocator.h"
#include "app/ui/utilities/Check.h"
#include "engine/scene/ComponentTable.h"
#include "engine/ui/Picture.h"
#include "engine/ui/Text.h"
#include "engine/ui/controls/Button.h"
#include "engine/ui/layout/Rectangle.h"

namespace Corvid {
COMPONENT(ContestLineupSlotView, FIELD(titleText), FIELD(cardImageView), FIELD(showOnEmpty),
          FIELD(showOnSelected), FIELD(addButton), FIELD(clearButton), FIELD(selectText),
          FIELD(selectedTitleColor), FIELD(frameImage), FIELD(blurImage), FIELD(clearButtonScalePanel),
          FIELD(clearButtonScaleFactor), FIELD(maxClearButtonScale), FIELD(initialClearButtonWidth))

void ContestLineupSlotView::OnCreated() {
  contestsService = ServiceLocator::GetContestsService();
  Check(showOnEmpty, "showOnEmpty");
  Check(showOnSelected, "showOnSelected");
  Check(clearButtonScalePanel, "clearButtonScalePanel");
  BehaviourExtension::Check(*this, initialClearButtonWidth > 0, "initialClearButtonWidth");
  // The colours are read before Show can tint anything, since they are what Show returns to when
  // there is no tint.
  if (Check(titleText, "titleText")) defaultTitleTextColor = titleText->GetColor();
  if (Check(frameImage, "frameImage")) defaultFrameImageColor = frameImage->GetColor();
  if (Check(blurImage, "blurImage")) defaultBlurImageColor = blurImage->GetColor();
  if (Check(cardImageView, "cardImageView"))
    Listen(cardImageView->CollectibleClicked, &ContestLineupSlotView::OnCard);
  if (Check(addButton, "addButton")) Listen(addButton->Clicked, &ContestLineupSlotView::OnAdd);
  if (Check(clearButton, "clearButton")) Listen(clearButton->Clicked, &ContestLineupSlotView::OnClear);
}

void ContestLineupSlotView::Show(const IContestSlotInfo& data, ContestLineupSlotViewState state,
                                 const std::optional<Color>& colorTint) {
  using enum ContestLineupSlotViewState;
  Component::Show(true);
  // Must come before ShowTitle and ShowAssignedCard, which dereference slot without a check.
  slot = data;
  const bool isAssigned = data.IsAssigned(), isPickable = state == SELECTABLE || state == SELECTED;
  ShowTitle(state, colorTint);
  if (frameImage) frameImage->SetColor(colorTint.value_or(defaultFrameImageColor));
  if (blurImage) {
    Color blur = colorTint.value_or(defaultBlurImageColor);
    // The tint changes the hue but not how strongly the blur shows: a tint with alpha 1 over a
    // default of 0.4 is drawn with 0.4.
    blur.A = defaultBlurImageColor.A;
    blurImage->SetColor(blur);
  }
  // The add button needs a free slot and the clear button a filled one, so the two never appear
  // together.
  addButton.Show(!isAssigned && isPickable);
  clearButton.Show(isAssigned && (state == CLEARABLE || state == SELECTED_CLEARABLE));
  showOnEmpty.Show(!isAssigned);
  showOnSelected.Show(state == SELECTED);
  if (isAssigned) return ShowAssignedCard();
  // A card still on its way would otherwise turn up in the slot that is now empty.
  StopCardLoading();
  cardImageView.Try(&CollectibleSlotView::Hide);
}

void ContestLineupSlotView::ShowTitle(ContestLineupSlotViewState state,
                                      const std::optional<Color>& colorTint) {
  using enum ContestLineupSlotViewState;
  if (!titleText) return;
  // A title from the slot's restrictions comes first; the general text only stands in for it where
  // a card can be picked.
  std::string title = GetSlotTitle(slot->GetRestrictionDesignationIdList());
  if (title.empty() && (state == SELECTABLE || state == SELECTED)) title = TermLookup::Get(selectText);
  titleText->SetText(std::move(title));
  const bool isSelected = state == SELECTED || state == SELECTED_CLEARABLE;
  titleText->SetColor(colorTint.value_or(isSelected ? selectedTitleColor : defaultTitleTextColor));
}

void ContestLineupSlotView::Hide() {
  StopCardLoading();
  cardImageView.Try(&CollectibleSlotView::Hide);
  // Without slot the button and card handlers raise nothing.
  slot.reset();
  Component::Show(false);
}

// ---- The card

static const CollectibleCreationData LINEUP_CARD{.LayerTypes = {CollectibleLayerType::Boost}};

void ContestLineupSlotView::ShowAssignedCard() {
  if (!cardImageView) return;
  if (slot->AssignedCardCollectibleModel) {
    // Stops an earlier request, whose answer could replace the model drawn here.
    StopCardLoading();
    return cardImageView->Show(slot->AssignedCardCollectibleModel, LINEUP_CARD);
  }
  // A redraw with the same id leaves the card, or its loading, alone; another id starts a new
  // request.
  if (shownCardId == slot->AssignedCardId) return;
  cardImageView->ShowLoading();
  Forget(StartCardLoadingAsync(slot->AssignedCardId));
}

// Takes the id by value, because slot may be overwritten or reset while the coroutine waits.
Task<> ContestLineupSlotView::StartCardLoadingAsync(std::string cardId) {
  using enum CardsInfoResultCode;
  const auto run = cardLoading.Begin();
  shownCardId = cardId;
  const auto found = co_await contestsService->GetCardsInfo({cardId}, true, run.Token());
  // During the wait another load may have begun, the slot may have been emptied, or the view may
  // be gone. The answer is then dropped before it touches shownCardId or the card.
  if (!run.IsCurrent() || IsGone()) co_return;
  const auto card = found.Value.find(cardId);
  const bool hasCome = found.Code == SUCCESS && card != found.Value.end();
  if (!hasCome) shownCardId.clear();  // so that the next Show tries again
  // Shown even without a card, so the loading state that ShowAssignedCard began comes to an end.
  cardImageView->Show(hasCome ? card->second : nullptr, LINEUP_CARD);
}

void ContestLineupSlotView::StopCardLoading() {
  cardLoading.Forget();
  // Left in place, the id would make the next Show of the same card return early, although its
  // loading was dropped.
  shownCardId.clear();
}

// ---- The buttons

void ContestLineupSlotView::OnAdd() {
  if (slot) Selected.Raise(*slot);
}

void ContestLineupSlotView::OnClear() {
  if (slot) ClearClicked.Raise(*slot);
}

void ContestLineupSlotView::OnCard(const Ref<ICollectibleSlotView>&, const Card& card) {
  // A card that couldn't be loaded is null, and a tap on it has no details to lead to.
  if (slot && slot->IsAssigned() && card) CardClicked.Raise(*slot, card);
}

void ContestLineupSlotView::OnResized() {
  // The width is a divisor below, so 0 must not get through.
  if (!clearButton || !clearButtonScalePanel || initialClearButtonWidth <= 0) return;
  const double growth = Rectangle::Of(*clearButton->GetObject())->GetWidth() / initialClearButtonWidth - 1;
  // With the default factors and an initial width of 100, a button 200 wide has a growth of 1, a
  // scale of 1.1579 and a mark of about 116. At 300 the scale would be 1.3158 and is held at 1.26;
  // at 50 it would be about 0.92 and is raised to 1, so the mark never falls below its initial
  // size.
  const double scale = std::clamp(clearButtonScaleFactor * growth + 1, 1., double(maxClearButtonScale));
  clearButtonScalePanel->SetWidth(scale * initialClearButtonWidth);
  clearButtonScalePanel->SetHeight(scale * initialClearButtonWidth);
}
}  // namespace Corvid
