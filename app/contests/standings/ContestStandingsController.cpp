/*
 * Fetches a contest's standings page by page and hands them to the view, whose events come back as
 * wishes for another page or filter. Load notes the wanted page and filter and starts an update;
 * UpdateDataAsync fetches by them. On success the answer becomes the known data, on failure page
 * and filter return to those of the data that is still there. So both fields tell what is wanted
 * during a fetch and what is shown after it.
 */
#include "app/contests/standings/ContestStandingsController.h"

#include "app/contests/standings/ContestStandingsView.h"
#include "app/profile/ProfileManager.h"
#include "app/profile/relations/SocialActions.h"
#include "app/routes/LayoutDefinitions.h"
#include "app/services/AnalyticsConstants.h"
#include "app/ui/navigation/Navigator.h"
#include "engine/scene/ComponentTable.h"

namespace Corvid {
COMPONENT(ContestStandingsController, BASE(UpdateableScreenControllerBase), FIELD(contestStandingsView),
          FIELD(pageCount))

void ContestStandingsController::OnScreenCreated() {
  ContestsControllerBase::OnScreenCreated();
  if (!Check(contestStandingsView, "contestStandingsView")) return;
  using Self = ContestStandingsController;
  Listen(contestStandingsView->StandingSelected, &Self::OnStandingSelected);
  Listen(contestStandingsView->SeePrizesSelected, &Self::OnSeePrizesSelected);
  Listen(contestStandingsView->ShowMeSelected, &Self::ShowMeSelected);
  Listen(contestStandingsView->ShowFriendsSelected, &Self::ShowFriendsSelected);
  Listen(contestStandingsView->ShowNextPageSelected, &Self::ShowNextPageSelected);
  Listen(contestStandingsView->ShowPreviousPageSelected, &Self::ShowPreviousPageSelected);
  Listen(contestStandingsView->ShowFirstPageSelected, &Self::ShowFirstPageSelected);
}

// Clears what an earlier contest left behind. With data null, ShowDataLoading shows the loading
// cover, and a failed update has no old rows to return to.
void ContestStandingsController::Initialize(const ContestStandingsInitializationData& opened) {
  contestId = opened.ContestId;
  seasonType = opened.SeasonType;
  season = opened.Season;
  data = nullptr;
  filter = Filter::ALL;
  page = 1;
  goToIndexInitialized = false;
  progress.Reset();
}

// ---- Updates

void ContestStandingsController::ShowDataLoading() {
  // Rows that are already there stay in sight while they are updated.
  if (!data) contestStandingsView->ShowLoading();
}

Task<bool> ContestStandingsController::UpdateDataAsync(std::stop_token cancellationToken) {
  // Noted before the fetch, because page is overwritten below with the number from the answer and
  // then no longer tells that the user's own page was asked for.
  const bool showsUser = page == PAGE_OF_USER;
  auto result = co_await FetchStandings(cancellationToken);
  if (!CheckUpdate(result, "update contest standings")) {
    // A cancelled fetch leaves page and filter as they are, whereas ShowKnownRows would set both
    // back to those of the data.
    if (data && result.Code != ContestStandingsResultCode::CANCELLED) ShowKnownRows();
    co_return false;
  }
  data = std::move(result.Value);
  shownFilter = filter;
  // The answer names the real page: the wish for page 0, the user's own, may come back as 3, and
  // next and previous count on from 3.
  page = data->StandingsInfo.Page;
  seasonType = data->ContestInfo->SeasonType;
  season = data->ContestInfo->Season;
  std::optional<int> goToIndex;
  // The flag's old value decides, so the first rows after Initialize or Load move the list, to the
  // user's row or to row 0. Later updates pass no index and leave the list where the user scrolled
  // it.
  if (!std::exchange(goToIndexInitialized, true)) goToIndex = showsUser ? FindOwnRow() : 0;
  FollowContest(progress, data->ContestInfo, data->RewardState);
  contestStandingsView->Show(data, filter, ProfileManager::GetCurrentId(), goToIndex);
  co_return true;
}

Task<ServiceResult<ContestStandingsController::Standings, ContestStandingsResultCode>>
ContestStandingsController::FetchStandings(std::stop_token token) {
  // The number of the user's page isn't known yet, so it is asked for by profile id and without
  // the filter, which ShowMeSelected has set to ALL.
  if (page == PAGE_OF_USER)
    return contestsService->GetContestStandingsInfo(seasonType, season, contestId,
                                                    ProfileManager::GetCurrentId(), pageCount, token);
  return contestsService->GetContestStandingsInfo(seasonType, season, contestId, filter, page, pageCount,
                                                  token);
}

// Without a row of the user's own the first one is shown.
int ContestStandingsController::FindOwnRow() const {
  const auto& rows = data->StandingsInfo.Standings;
  const auto own = std::ranges::find(rows, ProfileManager::GetCurrentId(), &IUserStandingInfo::ProfileId);
  // The index counts within the loaded page, not over the whole contest: with 250 rows on a page,
  // the 260th player is row 9 of page 2.
  return own == rows.end() ? 0 : int(own - rows.begin());
}

// Rows that couldn't be had don't take the place of those that are known.
void ContestStandingsController::ShowKnownRows() {
  page = data->StandingsInfo.Page;
  filter = shownFilter;
  // Marked as done, so that the next update doesn't scroll away from rows that were in sight all
  // along.
  goToIndexInitialized = true;
  contestStandingsView->Show(data, filter, ProfileManager::GetCurrentId(), std::nullopt);
}

// ---- Other rows

// Another filter means another list, and how many pages it has isn't known yet.
void ContestStandingsController::Load(int wantedPage, Filter wantedFilter) {
  const bool isSameList = std::exchange(filter, wantedFilter) == wantedFilter;
  page = wantedPage;
  goToIndexInitialized = false;
  isFailureTold = false;  // who asks for rows is told when they don't come
  // The wish for the user's page passes 0, which is also UNKNOWN_PAGE, so the view writes its text
  // for an unknown page then too.
  contestStandingsView->ShowDataLoading(filter, isSameList ? page : ContestStandingsView::UNKNOWN_PAGE);
  StartUpdateData();
}

void ContestStandingsController::ShowPreviousPageSelected() {
  if (data && page > 1) Load(page - 1, filter);
}

void ContestStandingsController::ShowNextPageSelected() {
  // PAGE_OF_USER is 0 and would pass the comparison, so it is ruled out first: until the answer
  // names the page there is no next one. Without data CountPages gives 1, and page 1 goes nowhere.
  if (page != PAGE_OF_USER && page < ContestStandingsView::CountPages(data)) Load(page + 1, filter);
}

// ---- Ways on

void ContestStandingsController::OnSeePrizesSelected(const IContestStandingsInfo& standings) {
  TrackContestEvent(AnalyticsConstants::CONTESTS_STANDINGS_PRIZES_CLICKED, contestId);
  Navigator::Open(LayoutDefinitions::GetContestPrizesScreen(
      standings.ContestInfo->Id, LayoutDefinitions::ContestContestPrizesScreenType::JOINED_CONTEST));
}

void ContestStandingsController::OnStandingSelected(const IUserStandingInfo& standing) {
  if (standing.ProfileId == ProfileManager::GetCurrentId()) return;
  TrackContestEvent(AnalyticsConstants::CONTESTS_STANDINGS_USER_CLICKED, contestId,
                    {AnalyticsConstants::PROFILE_ID_EVENT, standing.ProfileId});
  Forget(SocialActions::OpenProfile(standing.ProfileId));
}
}  // namespace Corvid
