/*
 * Turns mode, search, sorting and filters into the query for the list of sets. A new mode or
 * search goes through ApplySortAndFilter, which drops the old request and has the menu make
 * another. The menu answers by event, and the request is kept in setRequest and given to the list.
 * Enabling the screen or claiming an award loads the list again from the kept request, and skips
 * it while there is none.
 */
#include "app/collectibles/sets/SetCollectionController.h"

#include "app/collectibles/sets/SetCollectionManager.h"
#include "app/collectibles/sets/SetsList.h"
#include "app/collectibles/sets/SortFilterMenuController.h"
#include "app/net/pictures/TextureFetchAsync.h"
#include "app/rewards/awards/AwardsManager.h"
#include "app/rewards/awards/ClaimableAwardsPanel.h"
#include "app/services/AnalyticsManager.h"
#include "app/ui/navigation/LayoutContainer.h"
#include "app/ui/navigation/Navigator.h"
#include "engine/scene/ComponentTable.h"
#include "engine/ui/Text.h"

namespace Corvid {
COMPONENT(SetCollectionController, FIELD(sortFilterMenuController), FIELD(setCollectionList),
          FIELD(noSetsFoundHint), FIELD(awardsPanel), FIELD(setCanvas))

// An empty list tells what the user can do about it.
static const char* HintFor(const SetCollectionRequest& request) {
  // Search and filters are checked before the mode: a search for "rookie" among the user's own
  // sets that finds nothing says that no sets match, not that none are owned.
  if (!request.search.empty() || !request.FilterFields.empty()) return "Sets/NO_SETS_MATCH";
  return request.mode == SetMode::MY_SETS ? "Sets/NO_SETS_OWNED" : "Sets/NO_SETS_RELEASED";
}

void SetCollectionController::OnCreated() {
  Listen(sortFilterMenuController->UpdateSortFilter, &SetCollectionController::OnSortFilter);
  Listen(sortFilterMenuController->SortFilterCameLate, &SetCollectionController::OnSortFilterCameLate);
  Listen(setCollectionList->SearchEvent, &SetCollectionController::OnSearch);
  Listen(setCollectionList->SetModeChanged, &SetCollectionController::OnSetModeChanged);
  Listen(setCollectionList->SetSelectedEvent, &SetCollectionController::OnSet);
  awardsPanel->FollowServer();
  Listen(awardsPanel->OnClaim, &SetCollectionController::RefreshList);
  Listen(LayoutContainer::TabSelectedEvent, &SetCollectionController::HandleTabSelected);
}

void SetCollectionController::OnEnabled() {
  Forget(AwardsManager::Instance()->RefreshVariantsAndGetNumClaimableAwards(true));
  // On the first showing there is no request yet; the list then gets its query by way of OnStarted
  // and the menu.
  if (setRequest) setCollectionList->Init(*setRequest, false);
}

void SetCollectionController::RefreshList() {
  if (setRequest) OnSortFilter(*setRequest);
}

void SetCollectionController::OnStarted() {
  setCollectionList->InitSetMode(currentMode);
}

void SetCollectionController::OnSetModeChanged(const std::string& mode) {
  // The exchange returns the old value, false on the first call, so the mode applied at the start
  // isn't tracked as a choice of the user. Later calls are.
  if (std::exchange(initialSetModeApplied, true))
    AnalyticsManager::TrackEvent(AnalyticsConstants::SETS_FILTER, {AnalyticsConstants::SET_FILTER, mode});
  currentMode = mode;
  ApplySortAndFilter();
}

void SetCollectionController::OnSearch(const std::string& text) {
  // The same text again would only repeat the query and the tracked event.
  if (text == currentSearch) return;
  currentSearch = text;
  ApplySortAndFilter();
  AnalyticsManager::TrackEvent(AnalyticsConstants::SETS_SEARCH, {AnalyticsConstants::SEARCH_TERM, text});
}

void SetCollectionController::ApplySortAndFilter() {
  // Dropped before the menu is asked, so that OnEnabled or RefreshList can't load the list with
  // the outdated request in the meantime.
  setRequest.reset();
  setCollectionList->AwaitQuery();
  Forget(sortFilterMenuController->Populate(currentMode, currentSearch));
}

void SetCollectionController::OnSortFilter(const SetCollectionRequest& request) {
  setRequest = request;
  noSetsFoundHint->SetTerm(HintFor(request));
  setCollectionList->Init(request, true);
}

void SetCollectionController::OnSortFilterCameLate(const SetCollectionRequest& request) {
  setRequest = request;
  // Passes false as OnEnabled does, where OnSortFilter passes true, and leaves the hint as it is.
  setCollectionList->Init(request, false);
}

void SetCollectionController::OnSet(const SetModel& set) {
  Forget(SetCollectionManager::OpenSetDetails({.Set = set}));
}

// Coming back to the tab tries again for the pictures that didn't load.
void SetCollectionController::HandleTabSelected(const UrlBuilder& tab) {
  if (tab.GetUrl().find(Navigator::SetCollection) == std::string::npos) return;
  // Only pictures below the canvas without a valid texture are fetched; the loaded ones are left
  // alone.
  for (const auto& picture : setCanvas->GetAllBelow<TextureFetchAsync>())
    if (!picture->IsTextureValid()) Forget(picture->Fetch());
}
}  // namespace Corvid
