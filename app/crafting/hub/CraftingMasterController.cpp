/*
 * Runs the crafting screen: it fetches the hub, filters it for display and carries out the actions
 * that come back from the craft views. Those actions arrive at OnCraftAction, which starts a task
 * for each; the tasks ask the user where needed, call the CraftingManager and then redraw.
 * InitializeHubDisplay is the one place that draws the hub, from the manager's current model
 * together with the filter and the search term. Selection and confirmation of cards replace the
 * hub view while ChooseCards runs, and the choosing member tells a waiting run whether it has been
 * superseded.
 */
#include "app/crafting/hub/CraftingMasterController.h"

#include "app/collectibles/binder/CollectibleCache.h"
#include "app/collectibles/binder/CollectibleManager.h"
#include "app/collectibles/models/CollectibleModel.h"
#include "app/core/text/TermLookup.h"
#include "app/crafting/hub/CraftingCollectionController.h"
#include "app/crafting/hub/CraftingConfirmationPanel.h"
#include "app/crafting/hub/CraftingHubController.h"
#include "app/net/Owed.h"
#include "app/profile/ProfileManager.h"
#include "app/store/CurrencyType.h"
#include "app/ui/loading/LoadingLease.h"
#include "app/ui/popups/Ask.h"
#include "app/ui/popups/PopupManager.h"
#include "app/ui/screens/LoadingScreenController.h"
#include "app/ui/widgets/Searchbar.h"
#include "engine/base/text/Text.h"
#include "engine/scene/ComponentTable.h"
#include "engine/scene/SceneObject.h"

namespace Corvid {
COMPONENT(CraftingMasterController, FIELD(hub), FIELD(craftingHubController),
          FIELD(craftingCollectionController), FIELD(confirmationViewController), FIELD(searchBar),
          FIELD(sortFilterMenu), FIELD(loadingScreen), FIELD(noCraftsRoot), FIELD(noCraftsFoundRoot),
          FIELD(failure), METHOD(Retry))

namespace {
constexpr char CACHE_TAG[] = "CraftingMasterController";

bool PassesFilter(const CraftingDefinitionModel& craft, CraftingFilter filter) {
  if (filter == CraftingFilter::Claimable) return craft.IsClaimable();
  if (filter == CraftingFilter::InProgress) return craft.IsCrafting();
  // For the other filters, All among them, a craft disappears once its uses are depleted.
  return !craft.IsCraftUsesDepleted();
}

// An expired set only has the crafts that still run or wait. A set that is found by its title shows all of
// them.
CraftingHubController::Sets FilterSets(const CraftingHubInstanceModel& hub, CraftingFilter filter,
                                       const std::string& searchTerm) {
  CraftingHubController::Sets shown;
  for (const CraftingSetDefinitionModel& set : hub.GetCraftingSets()) {
    const bool isExpired = set.IsExpiredNow(), isWhole = Contains(set.GetTitle(), searchTerm);
    CraftingSetDefinitionModel filtered = set.Filtered([&](const CraftingDefinitionModel& craft) {
      // All three tests have to pass. A match in the set's title replaces only the test of the
      // craft's name; the filter and the expiry still apply.
      return PassesFilter(craft, filter) && (!isExpired || !craft.NotStarted()) &&
             (isWhole || Contains(craft.GetName(), searchTerm));
    });
    // Looks at the unfiltered set: one that has no crafts of its own is shown as empty, while one
    // that the filter or the search has emptied is dropped.
    const bool saysItIsEmpty =
        set.GetCraftingDefinitionModels().empty() && filter == CraftingFilter::All && isWhole && !isExpired;
    if (!filtered.GetCraftingDefinitionModels().empty() || saysItIsEmpty)
      shown.push_back(std::move(filtered));
  }
  return shown;
}
}  // namespace

// ---- The hub

void CraftingMasterController::OnCreated() {
  Listen(sortFilterMenu->UpdateSortFilter, &CraftingMasterController::OnSortFilter);
  Listen(searchBar->OnValueSet, &CraftingMasterController::OnSearchChanged);
  Listen(CraftingManager::Instance()->OnRefreshExpired, &CraftingMasterController::HandleOnRefreshExpired);
}

void CraftingMasterController::OnDestroyed() {
  // The manager may already be gone when the screen is destroyed. The tag is the one handed to the
  // hub views, so this empties the cache they used.
  if (const Ref<CollectibleManager> cards = CollectibleManager::Instance())
    cards->GetCache(CACHE_TAG)->Clear();
}

void CraftingMasterController::Initialize(const CraftingInitializerData& data) {
  // Makes a choice of cards that still waits out of date. When it resumes, it ends without
  // switching the view that is set here.
  choosing.Forget();
  ChangeCraftingState(CurrentCraftingState::Hub);
  craftIdToInitScroll = data.CraftId;
}

void CraftingMasterController::ChangeCraftingState(CurrentCraftingState state) {
  hub.Show(state == CurrentCraftingState::Hub);
  craftingCollectionController.Show(state == CurrentCraftingState::Selection);
  confirmationViewController.Show(state == CurrentCraftingState::Confirmation);
}

// Crafts that are known already show while new ones are fetched, and when that fails.
Task<bool> CraftingMasterController::FetchCrafts() {
  // Has to be read before the fetch, which may give the manager its first hub.
  const bool isFirst = !CraftingManager::Instance()->GetHubInstanceModel();
  failure.Show(false);
  isFirst ? loadingScreen->ShowDefault() : InitializeHubDisplay();
  const CraftingManager::Hub fetched = co_await CraftingManager::Instance()->GetHubFromServer();
  loadingScreen->Hide();
  // A failed fetch is reported only when there was nothing to show; otherwise the known crafts
  // stay on screen. The redraw below does nothing while there is still no hub.
  failure.Show(!fetched && isFirst);
  InitializeHubDisplay();
  co_return fetched != nullptr;
}

void CraftingMasterController::InitializeHubDisplay() {
  const CraftingManager::Hub model = CraftingManager::Instance()->GetHubInstanceModel();
  if (!model) return;
  CraftingHubController::Sets sets = FilterSets(*model, currentSortFilter, searchTerm);
  // Tells two kinds of emptiness apart: no crafts at all, or none that match the filter or the
  // search.
  const bool isFiltered = currentSortFilter != CraftingFilter::All || !searchTerm.empty();
  noCraftsRoot.Show(sets.empty() && !isFiltered);
  noCraftsFoundRoot.Show(sets.empty() && isFiltered);
  craftingHubController->Init(std::move(sets), CACHE_TAG, {this, &CraftingMasterController::OnCraftAction});
  if (craftingHubController->ScrollToSet(craftIdToInitScroll)) craftIdToInitScroll.clear();
}

void CraftingMasterController::OnSortFilter(CraftingFilter filter) {
  currentSortFilter = filter;
  InitializeHubDisplay();
}

void CraftingMasterController::OnSearchChanged(const std::string& text) {
  searchTerm = text;
  InitializeHubDisplay();
}

// ---- Crafts

void CraftingMasterController::OnCraftAction(CraftingAction action, CraftPointer craft) {
  // The views don't wait for the outcome, so each task is started and left to run by itself.
  switch (action) {
    case CraftingAction::Start:
      return Forget(craft->IsAutoCraft ? ConfirmCraft(craft) : ChooseCards(craft));
    case CraftingAction::Skip:
      return Forget(SkipCraft(craft));
    case CraftingAction::Claim:
      return Forget(ClaimCraft(craft));
    case CraftingAction::Refresh:  // nobody has asked
      return Forget(Owed::Silently([this] { return FetchCrafts(); }));
  }
}

Task<> CraftingMasterController::ConfirmCraft(CraftPointer craft) {
  // Start can also come from the requirements popup, which judges by the values it was opened
  // with. The craft is therefore tested again before the user is asked.
  if (!craft->CanStartCraft()) co_return;
  const PopupAnswer answer = co_await Ask(PopupData{.message = TermLookup::Get("Crafting/Confirmation Title"),
                                                    .confirmText = TermLookup::Get("Common/Confirm"),
                                                    .cancelText = TermLookup::Get("Common/Cancel")});
  // Nothing is left to choose here: the recipe's exact cards and their counts are the inputs.
  if (answer == PopupAnswer::Confirmed) co_await StartCraft(craft, craft->GetRecipeDefinitions());
}

Task<> CraftingMasterController::ChooseCards(CraftPointer craft) {
  // Stands for this pass through selection and confirmation. It has to be checked after each wait
  // in the loop, since the screen may have been initialized again or another choice begun
  // meanwhile.
  const auto run = choosing.Begin();
  CardCounts chosen;
  bool isConfirmed = false;
  while (!isConfirmed) {
    ChangeCraftingState(CurrentCraftingState::Selection);
    // The previous choice goes in and the new one comes out, so a user who goes back from the
    // confirmation finds the same cards chosen. The first round starts with none.
    chosen = co_await craftingCollectionController->ChooseCards({craft}, std::move(chosen));
    if (!run.IsCurrent()) co_return;
    // An empty choice means that the user left the selection, so nothing is started.
    if (chosen.empty()) co_return ChangeCraftingState(CurrentCraftingState::Hub);
    ChangeCraftingState(CurrentCraftingState::Confirmation);
    isConfirmed = co_await confirmationViewController->Confirm(chosen);
    if (!run.IsCurrent()) co_return;
  }
  CountsById inputs;
  // The manager takes card ids with counts, not the card models that the selection works with.
  for (const auto& [card, count] : chosen) inputs[card->GetId()] = count;
  co_await StartCraft(craft, std::move(inputs));
  ChangeCraftingState(CurrentCraftingState::Hub);
}

Task<> CraftingMasterController::StartCraft(CraftPointer craft, CountsById inputs) {
  if (craft->IsExpiredNow()) {  // while the user chose
    PopupManager::Instance()->Instantiate(TermLookup::Get("Crafting/EXPIRED"));
    co_return InitializeHubDisplay();
  }
  LoadingLease loading;
  co_await CraftingManager::Instance()->StartCraftAsync(craft->GetId(), std::move(inputs));
  // Released before the redraw, so that the loading display covers only the wait for the manager.
  loading.Release();
  InitializeHubDisplay();
}

Task<> CraftingMasterController::SkipCraft(CraftPointer craft) {
  // The cost is taken once, before the question, so the price the user agrees to is the one passed
  // to SkipCraft, even if time has changed it since. With a cost of 50 and 30 gems, the popup
  // offers the missing 20; exactly 50 gems are enough.
  const int cost = craft->CalculateCurrentSkipCost(), gems = ProfileManager::GetCurrent()->GetGems();
  if (gems < cost)
    co_return PopupManager::Instance()->InstantiateGetMoreCurrencyPopup(
        cost - gems, CurrencyType::Gems, PopupManager::CurrencyExpenseType::PURCHASE);
  const PopupAnswer answer =
      co_await Ask(PopupData{.title = TermLookup::Get("Common/SkipCraftingTitle"),
                             .message = TermLookup::Get("Common/SkipCraftingMessage", cost),
                             .confirmText = TermLookup::Get("Common/Ok"),
                             .cancelText = TermLookup::Get("Common/Cancel")});
  // The craft may have finished while the question was open: then nobody pays.
  if (answer != PopupAnswer::Confirmed || !craft->IsCrafting()) co_return;
  LoadingLease loading;
  co_await CraftingManager::Instance()->SkipCraft(craft->GetId(), cost);
  loading.Release();
  InitializeHubDisplay();
}

Task<> CraftingMasterController::ClaimCraft(CraftPointer craft) {
  co_await CraftingManager::Instance()->ClaimCraftAsync(craft->GetId());
  // A claimed craft may no longer pass the current filter, Claimable for instance, so the list has
  // to be built again.
  InitializeHubDisplay();
}
}  // namespace Corvid
