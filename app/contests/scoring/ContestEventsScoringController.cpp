/*
 * Loads the scoring rules of one rubric together with the heat index tiers, and shows each in its
 * own list. Initialize sets the id that UpdateDataAsync asks for. Neither list is filled until
 * both answers have passed their checks.
 */
#include "app/contests/scoring/ContestEventsScoringController.h"

#include "app/contests/scoring/ContestEventsScoringView.h"
#include "app/contests/scoring/HeatIndexTierListView.h"
#include "engine/scene/ComponentTable.h"

namespace Corvid {
COMPONENT(ContestEventsScoringController, BASE(UpdateableScreenControllerBase), FIELD(eventsScoringView),
          FIELD(heatTierListView))

void ContestEventsScoringController::OnScreenCreated() {
  ContestsControllerBase::OnScreenCreated();
  Check(eventsScoringView, "eventsScoringView");
  Check(heatTierListView, "heatTierListView");
}

void ContestEventsScoringController::ShowDataLoading() {
  eventsScoringView->ShowLoading();
  heatTierListView->ShowLoading();
}

Task<bool> ContestEventsScoringController::UpdateDataAsync(std::stop_token cancellationToken) {
  const auto fetchingTiers = HeatIndexManager::Instance()->GetHeatIndexTiersAsync(cancellationToken);
  const auto scoring =
      co_await contestsService->GetContestEventsScoringInfo(contestEventsScoringId, cancellationToken);
  const auto tiers = co_await fetchingTiers;
  // The checks stop at the first failure, so one round reports one failure at most. A stop request
  // comes before them and ends the update without a message.
  if (cancellationToken.stop_requested() || !CheckUpdate(scoring, "update contest scoring keys") ||
      !CheckUpdate(tiers.Error, "update heat index tiers"))
    co_return false;
  RestartDelayedUpdateData(false);
  // Tiers that are absent without an error count as none, which hides the tier list.
  heatTierListView->Show(tiers.Value.value_or(HeatTiers()));
  eventsScoringView->Show(scoring.Value);
  co_return true;
}
}  // namespace Corvid
