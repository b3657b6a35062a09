/*
 * Loads the user's score in one contest and hands it to the view, or shows a coming-soon panel
 * while the feature is off. The last answer is kept in scoring, so a new points filter is applied
 * to it without another request. Clicks in the view arrive as events, which are tracked and lead
 * to other screens.
 */
#include "app/contests/scoring/ContestScoringController.h"

#include "app/contests/scoring/ContestScoringView.h"
#include "app/core/config/FeatureStateSettings.h"
#include "app/routes/LayoutDefinitions.h"
#include "app/ui/navigation/Navigator.h"
#include "engine/scene/ComponentTable.h"
#include "engine/scene/SceneObject.h"

namespace Corvid {
COMPONENT(ContestScoringController, BASE(UpdateableScreenControllerBase), FIELD(scoringView),
          FIELD(comingSoonView))

void ContestScoringController::OnScreenCreated() {
  ContestsControllerBase::OnScreenCreated();
  Check(comingSoonView, "comingSoonView");
  if (!Check(scoringView, "scoringView")) return;
  Listen(scoringView->SeeScheduleSelected, &ContestScoringController::OnSeeScheduleSelected);
  Listen(scoringView->SeeEventsScoringSelected, &ContestScoringController::OnSeeEventsScoringSelected);
  Listen(scoringView->PointsFilterTypeSelected, &ContestScoringController::OnPointsFilterTypeSelected);
}

void ContestScoringController::Initialize(const std::string& initializerData) {
  contestId = initializerData;
  // With no answer at hand ShowDataLoading shows the loading state again, and the reset progress
  // keeps the new contest from being compared with the former one. The points filter is kept.
  scoring = nullptr;
  progress.Reset();
}

// More than a query: it also switches the views. While the feature is on it just hides the
// coming-soon panel, and leaves it to the callers to show the score.
bool ContestScoringController::ShowsComingSoon() {
  const bool isOff = !FeatureStateSettings::IsOn(FeatureStateSettings::FEATURE_KEY_CONTEST_SCORING);
  if (isOff) scoringView->Hide();
  comingSoonView.Show(isOff);
  return isOff;
}

void ContestScoringController::ShowDataLoading() {
  // Once there is an answer, later updates leave it on display while they load.
  if (!ShowsComingSoon() && !scoring) scoringView->ShowLoading();
}

Task<bool> ContestScoringController::UpdateDataAsync(std::stop_token cancellationToken) {
  // Counts as a successful update, though nothing is requested or scheduled here.
  if (ShowsComingSoon()) co_return true;
  const auto result = co_await contestsService->GetContestScoringInfo(contestId, cancellationToken);
  if (!CheckUpdate(result, "update contest scoring")) co_return false;
  scoring = result.Value;
  // This also schedules the next update, so there is no separate restart here. A successful result
  // has to carry a value, but its contest may be null.
  FollowContest(progress, scoring->ContestInfo, scoring->RewardState);
  scoringView->Show(scoring, pointsFilterType);
  co_return true;
}

void ContestScoringController::OnSeeScheduleSelected(const IContestInfo& contest) {
  TrackContestEvent(AnalyticsConstants::CONTESTS_SCORING_SCHEDULE_CLICKED, contest.Id);
  Navigator::Open(LayoutDefinitions::GetContestScheduleScreen(
      contest.Id, LayoutDefinitions::ContestContestScheduleScreenType::JOINED_CONTEST));
}

void ContestScoringController::OnSeeEventsScoringSelected(const IContestInfo& contest) {
  TrackContestEvent(AnalyticsConstants::CONTESTS_SCORING_SCORING_INFO_CLICKED, contest.Id);
  Navigator::Open(LayoutDefinitions::GetContestEventsScoringScreen(scoring->EventsScoringId));
}

void ContestScoringController::OnPointsFilterTypeSelected(ContestPointsFilterType type) {
  if (type == pointsFilterType) return;
  pointsFilterType = type;
  scoringView->Show(scoring, type);
}
}  // namespace Corvid
