/*
 * Presents one craft and passes the user's wishes on through the handler, without starting,
 * skipping or claiming anything itself. Show stores the craft and then draws its state,
 * requirements and reward from it; the details are filled only while the panel is expanded.
 * RefreshState can also run alone, when the countdown or the set ends, and works on the stored
 * craft. Show therefore has to come before the other methods that read the craft.
 */
#include "app/crafting/hub/CraftingItemComponent.h"

#include "app/collectibles/binder/CollectibleManager.h"
#include "app/collectibles/counts/CollectibleCountPanel.h"
#include "app/collectibles/counts/CountPanelRecords.h"
#include "app/collectibles/models/CollectibleModel.h"
#include "app/collectibles/models/ParallelModel.h"
#include "app/core/log/AppLog.h"
#include "app/core/text/TermLookup.h"
#include "app/crafting/CraftingManager.h"
#include "app/crafting/hub/CraftingRequirementsPopup.h"
#include "app/rewards/panel/RedeemableItemPanel.h"
#include "app/ui/popups/PopupManager.h"
#include "app/ui/utilities/OptionalWidgets.h"
#include "app/ui/widgets/figures/ComplexMeter.h"
#include "app/ui/widgets/figures/TimerView.h"
#include "app/ui/widgets/panels/ExpandablePanel.h"
#include "engine/scene/ComponentTable.h"
#include "engine/ui/Text.h"
#include "engine/ui/controls/Button.h"

namespace Corvid {
COMPONENT(CraftingItemComponent, FIELD(craftingTitleText), FIELD(remainingUsesText), FIELD(numberInputsText),
          FIELD(inputSummary), FIELD(outputSummary), FIELD(hiddenReward), FIELD(RequirementsMetColor),
          FIELD(RequirementsNotMetColor), FIELD(lockedText), FIELD(requirementProgressMeter),
          FIELD(craftingRoot), FIELD(craftingTimer), FIELD(skipCostText), FIELD(startCraftButton),
          FIELD(skipButton), FIELD(claimButton), FIELD(expandablePanel), FIELD(expandButton),
          FIELD(requirementHeaderText), FIELD(rewardHeaderText), FIELD(progressCountPanel),
          FIELD(redeemableItemPanel))

namespace {
const CraftingRecipeInputModel& InputOf(const CraftPointer& craft) {
  return craft->RecipeModel.RecipeInputModel;
}

// True when a recipe takes all years that count as craftable.
bool CheckIfAllYears(const std::vector<std::string>& recipeYears) {
  const std::set<std::string>& all = CraftingManager::Instance()->GetCraftingYears();
  // More years in the recipe than are known as craftable means that the known ones are out of
  // date. The recipe then counts as taking all years.
  if (all.size() < recipeYears.size()) {
    AppLog::LogError("OUT OF DATE INI UPDATE CRAFTABLE YEARS!");
    return true;
  }
  // Asks whether each craftable year is in the recipe, not the reverse: a recipe with 2 of 5
  // craftable years would pass the reverse test.
  return std::ranges::all_of(all,
                             [&](const auto& year) { return std::ranges::count(recipeYears, year) > 0; });
}

std::string NameParallels(const CraftingRecipeInputModel& input) {
  std::vector<std::string> names;
  // Ids without a known parallel are left out, so that the joined text has no empty places.
  for (const std::string& id : input.ParallelIds)
    if (const auto parallel = CollectibleManager::Instance()->GetParallel(id))
      names.push_back(parallel->GetName());
  return fmt::format("{}", fmt::join(names, ", "));
}
}  // namespace

void CraftingItemComponent::OnCreated() {
  Listen(startCraftButton->Clicked, &CraftingItemComponent::OnStartCraft);
  Listen(skipButton->Clicked, &CraftingItemComponent::OnSkip);
  Listen(claimButton->Clicked, &CraftingItemComponent::OnClaim);
  Listen(expandablePanel->OnMaximize, &CraftingItemComponent::ShowDetails);
  Listen(expandablePanel->OnMinimize, &CraftingItemComponent::ClearDetails);
  for (const Ref<RedeemableItemPanel>& panel : {inputSummary, outputSummary, redeemableItemPanel})
    panel->SetRemoveButtonVisible(false);
}

void CraftingItemComponent::Show(CraftPointer craft, const std::string& cacheTag,
                                 CraftingHandler newHandler) {
  EnsureCreated();
  // Has to run before the new craft is stored: it closes the details and stops the countdown of
  // the old one. When the same craft is shown again, an open panel stays open.
  if (craftingDefinition && craftingDefinition->GetId() != craft->GetId()) Hide();
  craftingDefinition = std::move(craft);
  GetObject()->StandFor(craftingDefinition->GetId());
  collectiblesCacheTag = cacheTag;
  handler = std::move(newHandler);

  craftingTitleText->SetText(craftingDefinition->GetName());
  ShowOptionalText(remainingUsesText,
                   craftingDefinition->IsRepeatable()
                       ? TermLookup::Get("Crafting/REMAINING_USES") +
                             std::to_string(craftingDefinition->GetCurrentCraftsRemaining())
                       : "");
  RefreshState();
  InitRequirements();
  InitReward();
  // A panel that stayed open isn't maximized again, so its details have to be refreshed here.
  if (expandablePanel->IsExpanded()) ShowDetails();
}

// Keeps craftingDefinition, by which the next Show can tell whether the same craft comes back.
void CraftingItemComponent::Hide() {
  if (expandablePanel->IsExpanded()) expandablePanel->Minimize();
  craftingTimer->StopCountdown();
}

// ---- What can be done

void CraftingItemComponent::RefreshState() {
  const CraftingDefinitionModel& craft = *craftingDefinition;
  // Only a free craft offers the start button or the progress meter, and CanStartCraft decides
  // between the two. A craft that expired before it was started shows neither.
  const bool isFree = craft.NotStarted() && !craft.IsLocked() && !craft.IsExpiredNow();
  lockedText.Show(craft.IsLocked());
  requirementProgressMeter.Show(isFree && !craft.CanStartCraft());
  startCraftButton.Show(isFree && craft.CanStartCraft());
  craftingRoot.Show(craft.IsCrafting());
  claimButton.Show(craft.IsClaimable());

  if (craft.IsLocked()) ShowWhatIsMissing();
  requirementProgressMeter->SetProgress(craft.GetProgress().Count, craft.GetProgress().Required);
  skipButton.Show(craft.CanSkip());
  skipCostText->SetText(std::to_string(craft.CalculateCurrentSkipCost()));
  // The view may have counted down for an earlier state or another craft, so a craft that isn't
  // running has to stop the timer.
  if (!craft.IsCrafting()) return craftingTimer->StopCountdown();
  craftingTimer->StartTimer(craft.GetCurrentTimeRemaining(), TermLookup::Get("Crafting/COLLECT_IN"), {},
                            {this, &CraftingItemComponent::TimerComplete});
}

// When a craft has several parents, the last one decides.
void CraftingItemComponent::ShowWhatIsMissing() {
  // Needs a craft with at least one parent, as back() has no meaning on an empty list.
  const auto& [parentId, times] = craftingDefinition->GetParentCrafts().back();
  const CraftingManager::Hub hub = CraftingManager::Instance()->GetHubInstanceModel();
  // Without a hub, or when the hub doesn't have the parent, the text falls back to one that names
  // no craft.
  const auto parent = hub ? hub->FindCraft(parentId) : nullptr;
  if (parent)
    lockedText->SetTerm("Crafting/LOCKED_BY", parent->GetName(), times);
  else
    lockedText->SetTerm("Crafting/LOCKED");
}

void CraftingItemComponent::TimerComplete() {
  // Redraws at once from the craft at hand. The Refresh action then lets the owner of the handler
  // fetch newer data, which takes longer.
  RefreshState();
  Tell(CraftingAction::Refresh);
}

// ---- What it takes

void CraftingItemComponent::InitRequirements() {
  const auto [count, required] = craftingDefinition->GetProgress();
  numberInputsText->SetText(Format("{0} / {1}", count, required));
  // Reaching the number is enough: 4 of 5 gets the color for unmet requirements, 5 of 5 the one
  // for met requirements.
  numberInputsText->SetColor(count < required ? RequirementsNotMetColor : RequirementsMetColor);
  inputSummary->Init(GetInputs(), true, collectiblesCacheTag);
}

// A tap on a picture tells what the pictures don't say of the recipe's demands.
std::vector<RedeemableItemViewData> CraftingItemComponent::GetInputs() {
  const CraftingRecipeInputModel& input = InputOf(craftingDefinition);
  const Handler<void()> onInfo{this, &CraftingItemComponent::OnInfoPressed};
  // Having both is logged but not refused: the parallels are listed first, then the cards.
  if (!input.ParallelIds.empty() && !input.CollectibleIdNumNeededDict.empty())
    AppLog::LogError(
        "We have both collectibles and parallels! "
        "THIS SHOULD NOT BE HAPPENING WEEEEOOOO WEEEOOOO WEEEOOO");
  std::vector<RedeemableItemViewData> entries;
  for (const std::string& id : input.ParallelIds) {
    // An unknown parallel still gets its entry, with an empty name, so that the demand itself
    // doesn't vanish from the summary.
    const auto parallel = CollectibleManager::Instance()->GetParallel(id);
    entries.push_back(
        {{RedeemableItemType::Parallel, id}, false, parallel ? parallel->GetName() : "", onInfo});
  }
  // Decides whether the pictures of exact cards can be tapped for more. Tags or at least two years
  // make them so; a single year alone doesn't.
  const bool asksMore = !input.Tags.empty() || input.Years.size() > 1;
  for (const auto& [id, needed] : input.CollectibleIdNumNeededDict)
    entries.push_back(
        {{RedeemableItemType::Collectible, id, needed}, false, "", asksMore ? onInfo : Handler<void()>()});
  // A recipe that names neither parallels nor cards still gets one entry, since the requirements
  // popup is opened by tapping an entry.
  if (entries.empty()) entries.push_back({{RedeemableItemType::CraftInfo}, false, "", onInfo});
  return entries;
}

void CraftingItemComponent::OnInfoPressed() {
  const CraftingRecipeInputModel& input = InputOf(craftingDefinition);
  const auto [count, required] = craftingDefinition->GetProgress();
  // The year text has three forms: empty when the recipe names no years, one word when it takes
  // all craftable ones, and otherwise a list such as "2019, 2020". IsCraftable covers only the
  // craft's own state and expiry; the popup adds the counts and the lock to it.
  PopupManager::Instance()->InstantiateCraftingRequirementsPopup(
      {.Title = craftingDefinition->GetName(),
       .SearchText = fmt::format("{}", fmt::join(input.Tags, ", ")),
       .RarityText = NameParallels(input),
       .YearText = input.Years.empty()            ? ""
                   : CheckIfAllYears(input.Years) ? TermLookup::Get("Common/ALL")
                                                  : fmt::format("{}", fmt::join(input.Years, ", ")),
       .NumYears = int(input.Years.size()),
       .NumOwned = count,
       .NumRequired = required,
       .IsLocked = craftingDefinition->IsLocked(),
       // The craft is kept here: the view may show another one by the time of the tap.
       .OnFusePressed = {this, [this, craft = craftingDefinition] { handler(CraftingAction::Start, craft); }},
       .IsCraftable = craftingDefinition->NotStarted() && !craftingDefinition->IsExpiredNow()});
}

// ---- What it gives

void CraftingItemComponent::InitReward() {
  const bool isShown = craftingDefinition->ShowReward();
  outputSummary.Show(isShown);
  hiddenReward.Show(!isShown);
  const Redeemable& reward = craftingDefinition->GetRedeemable();
  // There is something to open when the recipe has exact cards or a visible reward has several
  // different items. A hidden reward of 3 items without exact cards gives no button, so the button
  // doesn't hint at what is hidden.
  expandButton.Show(!craftingDefinition->GetRecipeDefinitions().empty() ||
                    (isShown && reward.GetNumUniqueItems() > 1));
  // outputSummary is hidden by now and isn't filled, which keeps a secret reward out of it.
  if (!isShown) return;
  outputSummary->Init(reward, true, collectiblesCacheTag);
}

// ---- All of it

void CraftingItemComponent::ShowDetails() {
  const CraftingRecipeInputModel& input = InputOf(craftingDefinition);
  const CountsById& exactCards = craftingDefinition->GetRecipeDefinitions();
  const Redeemable& reward = craftingDefinition->GetRedeemable();
  // Years, tags and parallels count as one requirement each, however many they list, while each
  // exact card counts by itself. Two years, one tag and 3 exact cards make 1 + 1 + 3 = 5. The sum
  // only picks the singular or plural wording.
  requirementHeaderText->SetText(TermLookup::GetPlural(
      "Crafting/REQUIREMENTS_PLURAL", std::int64_t(!input.Years.empty() + !input.Tags.empty() +
                                                   !input.ParallelIds.empty() + exactCards.size())));
  rewardHeaderText->SetText(TermLookup::GetPlural("Crafting/REWARD_PLURAL", reward.GetNumUniqueItems()));

  CollectibleCountPanel::Records rows;
  for (const auto& [id, needed] : exactCards) {
    const auto row = std::make_shared<CollectibleCountPanelData>();
    row->ItemId = id;
    // Relies on an entry in the owned counts for each exact card, also for a card the user has
    // none of.
    row->CurrentCount = craftingDefinition->GetOwnedDefinitions().at(id);
    row->TotalCount = needed;
    rows.push_back(row);
  }
  // Only exact cards become rows. For a recipe that asks by years, tags or parallels alone, the
  // header and the panel are both hidden.
  requirementHeaderText.Show(!rows.empty());
  progressCountPanel.Show(!rows.empty());
  // The rows are moved away here, so both visibility checks have to come before it. The panel
  // fills itself in its own time; nothing here waits for it.
  if (!rows.empty()) Forget(progressCountPanel->InitAsync(std::move(rows), true, collectiblesCacheTag));

  rewardHeaderText.Show(craftingDefinition->ShowReward());
  redeemableItemPanel.Show(craftingDefinition->ShowReward());
  if (craftingDefinition->ShowReward()) redeemableItemPanel->Init(reward, true, collectiblesCacheTag);
}

// Runs when the panel is minimized. ShowDetails fills both parts again on the next opening.
void CraftingItemComponent::ClearDetails() {
  progressCountPanel->Clear();
  redeemableItemPanel->Clear(false);
}
}  // namespace Corvid
