/*
 * Fetches a contest's games and fills a scrolling list with them. Initialize takes the contest's
 * id and, where there are any, its details. UpdateDataAsync chooses the request by which of the
 * two it has, and passes the games on to the list. The list keeps them and fills its rows by index
 * as the base class asks for them.
 */
#include "app/contests/games/ContestScheduleController.h"

#include "engine/scene/ComponentTable.h"

namespace Corvid {
COMPONENT(ContestScheduleView, BASE(BaseAutoPooledScrollView))
COMPONENT(ContestScheduleController, FIELD(scheduleView), BASE(UpdateableScreenControllerBase))

// ---- The list

void ContestScheduleView::Show(std::vector<IContestGameInfo> games) {
  data = std::move(games);
  // The count goes to the inherited Show. The games must be stored before it, because
  // OnViewUpdated reads them by index.
  Show(int(data.size()));
}

void ContestScheduleView::OnViewUpdated(const Ref<ContestGameView>& view, int index) {
  if (view && index < std::ssize(data)) view->Show(data[size_t(index)]);
}

void ContestScheduleView::OnViewRemoved(const Ref<ContestGameView>& view, int) {
  view.Try(&ContestGameView::Hide);
}

// ---- The screen

void ContestScheduleController::OnScreenCreated() {
  ContestsControllerBase::OnScreenCreated();
  Check(scheduleView, "scheduleView");
}

void ContestScheduleController::Initialize(const ContestInitializationData& data) {
  contestId = data.ContestId;
  isJoined = data.IsJoined;
  contest = data.Contest;
}

void ContestScheduleController::ShowDataLoading() {
  scheduleView.Try(&ContestScheduleView::ShowLoading);
}

Task<bool> ContestScheduleController::UpdateDataAsync(std::stop_token cancellationToken) {
  // With details the games are fetched by their own ids, and otherwise by way of the contest's id.
  std::optional<Games> games =
      co_await (contest ? FetchGamesById(cancellationToken) : FetchGames(cancellationToken));
  // A failed fetch leaves the list with the games it had.
  if (!games) co_return false;
  RestartDelayedUpdateData(false);
  scheduleView->Show(std::move(*games));
  co_return true;
}

static constexpr char UPDATE_SCHEDULE[] = "update contest schedule";

Task<std::optional<ContestScheduleController::Games>> ContestScheduleController::FetchGames(
    std::stop_token cancellationToken) {
  // Without an id no call is made, and the update counts as failed.
  if (contestId.empty()) co_return std::nullopt;
  if (isJoined) {
    auto result = co_await contestsService->GetJoinedContestScheduleInfo(contestId, cancellationToken);
    if (CheckUpdate(result, UPDATE_SCHEDULE)) co_return std::move(result.Value);
  } else {
    const auto result = co_await contestsService->GetUpcomingContestsFullInfo({contestId}, cancellationToken);
    if (CheckUpdate(result, UPDATE_SCHEDULE)) co_return result.Value.front()->Games;
  }
  co_return std::nullopt;
}

Task<std::optional<ContestScheduleController::Games>> ContestScheduleController::FetchGamesById(
    std::stop_token cancellationToken) {
  Games games;
  // A contest without games answers an empty list rather than none, so the update succeeds and the
  // list is emptied.
  if (contest->GameIds.empty()) co_return games;
  const auto result = co_await contestsService->GetContestGamesInfo(contest->GameIds, cancellationToken);
  if (!CheckUpdate(result, UPDATE_SCHEDULE)) co_return std::nullopt;
  // The rows follow the order of the result, not that of GameIds.
  for (const auto& [id, game] : result.Value) games.push_back(game);
  co_return games;
}
}  // namespace Corvid
