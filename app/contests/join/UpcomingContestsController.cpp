/*
 * Fills a list with the contests that are still to come and opens the details of the one that is
 * selected. The first update opens the list and later ones refresh it; FetchPage does the loading.
 * A page that has loaded restarts the delayed update and hands over the start times of its
 * contests.
 */
#include "app/contests/join/UpcomingContestsController.h"

#include "app/contests/ContestInitializationData.h"
#include "app/core/text/TermLookup.h"
#include "app/routes/LayoutDefinitions.h"
#include "app/ui/navigation/Navigator.h"
#include "engine/scene/ComponentTable.h"

namespace Corvid {
COMPONENT(UpcomingContestView, BASE(ContestViewBase))
COMPONENT(UpcomingContestsController, BASE(UpdateableScreenControllerBase), FIELD(list))

Task<bool> UpcomingContestsController::UpdateDataAsync(std::stop_token) {
  // The exchange yields the old value of the flag, so the first call alone goes on to Open().
  if (std::exchange(wasOpened, true)) co_return co_await list->Refresh();
  Open();
  co_return true;
}

// All upcoming contests are on the first page.
UpcomingContestsController::PageTask UpcomingContestsController::FetchPage(PagedRequest request) {
  auto result = co_await contestsService->GetUpcomingContestsDetailedInfo(request.CancellationToken);
  // A cancelled request ends here, before it can show an error or restart the delayed update.
  if (request.CancellationToken.stop_requested()) co_return std::nullopt;
  if (result.Code == DetailedUpcomingContestsResultCode::UNREGISTERED) {
    ShowError(result.Code, {}, TermLookup::Get("Contests/MSG_UNREGISTERED"), [this] { NavigateBack(); });
    co_return std::nullopt;
  }
  if (!CheckUpdate(result, "update upcoming contests")) co_return std::nullopt;
  RestartDelayedUpdateData(false);
  std::vector<DateTime> starts;
  for (const Contest& contest : result.Value) starts.push_back(contest->Time);
  UpdateAtStart(starts);
  // The size is read before the move below, because the elements of a braced list are evaluated
  // from left to right.
  const int total = int(result.Value.size());
  co_return CountedPage<Contest>{std::move(result.Value), total};
}

void UpcomingContestsController::Fill(const Ref<ScrollCell>& cell, const Contest& contest, int /*index*/) {
  const auto view = cell->Find<UpcomingContestView>();
  view->SeeDetailsSelected.Add(this, &UpcomingContestsController::OnContestSelected);
  view->Show(contest);
}

void UpcomingContestsController::OnContestSelected(const IContestInfo& contest) {
  using enum LayoutDefinitions::ContestDetailsScreenType;
  TrackContestEvent(AnalyticsConstants::CONTESTS_JOIN_SEE_DETAILS, contest.Id);
  // A row passes on a plain IContestInfo, so the detailed one is looked up by its id. If it is no
  // longer in the list, the details screen gets the id alone.
  for (const auto& [index, item] : list->GetData()->GetModels())
    if (const auto& known = std::any_cast<const Contest&>(item); known->Id == contest.Id)
      return Navigator::Open(
          LayoutDefinitions::GetContestDetailsScreen(ContestInitializationData{.Contest = known}));
  Navigator::Open(LayoutDefinitions::GetContestDetailsScreen(contest.Id, UPCOMING_CONTEST));
}
}  // namespace Corvid
