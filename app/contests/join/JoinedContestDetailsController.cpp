/*
 * Fetches the full info of one contest that the user is in, follows its progress and shows it.
 * Initialize sets the id that UpdateDataAsync asks for. The ways on to cards, prizes and schedule
 * pass only the contest's id, with a type that marks it as joined.
 */
#include "app/contests/join/JoinedContestDetailsController.h"

#include "app/routes/LayoutDefinitions.h"
#include "app/ui/navigation/Navigator.h"
#include "engine/scene/ComponentTable.h"

namespace Corvid {
COMPONENT(JoinedContestDetailsView, BASE(ContestDetailsView))
COMPONENT(JoinedContestDetailsController, FIELD(joinedContestDetailsView), BASE(ContestDetailsControllerBase))

using Screens = LayoutDefinitions;

void JoinedContestDetailsView::Show(const IJoinedContestFullInfo& contest) {
  // FullDefinition must not be null, as its games are read here. Only a claimed reward makes the
  // contest look completed.
  Show(contest.FullDefinition, contest.FullDefinition->Games,
       contest.RewardState == ContestRewardState::CLAIMED);
}

void JoinedContestDetailsController::Initialize(std::string id) {
  contestId = std::move(id);
  // Progress is kept from one update to the next, so it has to start afresh with another contest.
  progress.Reset();
}

Task<bool> JoinedContestDetailsController::UpdateDataAsync(std::stop_token cancellationToken) {
  if (contestId.empty()) co_return false;
  const auto result = co_await contestsService->GetJoinedContestsFullInfo({contestId}, cancellationToken);
  if (!CheckEntry(result)) co_return false;
  // The reference points into `result`, which lives until this coroutine ends. front() needs an
  // entry, so CheckEntry must come first.
  const IJoinedContestFullInfo& contest = *result.Value.front();
  FollowContest(progress, contest.ContestDefinition, contest.RewardState, "Contests/MSG_CONTEST_ENDED");
  joinedContestDetailsView->Show(contest);
  co_return true;
}

void JoinedContestDetailsController::OnSeeEligibleCardsSelected(const IContestInfo& contest) {
  TrackDetailsEvent(AnalyticsConstants::CONTESTS_CONTEST_DETAILS_ELIGIBLE_CARDS_CLICKED, contest);
  Navigator::Open(Screens::GetContestEligibleCardsScreen(
      contest.Id, Screens::ContestEligibleCardsScreenType::JOINED_CONTEST));
}

void JoinedContestDetailsController::OnSeePrizesSelected(const IContestInfo& contest) {
  TrackDetailsEvent(AnalyticsConstants::CONTESTS_CONTEST_DETAILS_PRIZES_CLICKED, contest);
  Navigator::Open(
      Screens::GetContestPrizesScreen(contest.Id, Screens::ContestContestPrizesScreenType::JOINED_CONTEST));
}

void JoinedContestDetailsController::OnSeeScheduleSelected(const IContestInfo& contest) {
  TrackDetailsEvent(AnalyticsConstants::CONTESTS_CONTEST_DETAILS_SCHEDULE_CLICKED, contest);
  Navigator::Open(Screens::GetContestScheduleScreen(
      contest.Id, Screens::ContestContestScheduleScreenType::JOINED_CONTEST));
}
}  // namespace Corvid
