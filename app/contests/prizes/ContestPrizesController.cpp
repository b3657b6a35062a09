/*
 * Shows a contest's prizes, either those handed over at the start or those fetched from
 * contestsService. Initialize stores the source, and UpdateDataAsync fetches if there is a contest
 * id, then fills the view.
 */
#include "app/contests/prizes/ContestPrizesController.h"

#include "app/contests/prizes/ContestPrizesView.h"
#include "engine/scene/ComponentTable.h"

namespace Corvid {
COMPONENT(ContestPrizesController, FIELD(prizesView), BASE(UpdateableScreenControllerBase))

void ContestPrizesController::OnScreenCreated() {
  ContestsControllerBase::OnScreenCreated();
  Check(prizesView, "prizesView");
}

void ContestPrizesController::Initialize(const ContestInitializationData& data) {
  contestId = data.ContestId;
  isJoined = data.IsJoined;
  // With a contest id these are replaced by a fetch before UpdateDataAsync shows anything.
  prizes = data.Contest ? data.Contest->Prizes : ContestPrizes();
}

void ContestPrizesController::ShowDataLoading() {
  prizesView.Try(&ContestPrizesView::ShowLoading);
}

Task<bool> ContestPrizesController::UpdateDataAsync(std::stop_token cancellationToken) {
  if (!contestId.empty()) {
    const auto result =
        co_await contestsService->GetContestPrizesInfo(contestId, isJoined, cancellationToken);
    // A failed fetch leaves the stored prizes as they were and returns before the delayed update
    // is restarted.
    if (!CheckUpdate(result, "update contest prizes")) co_return false;
    prizes = result.Value;
  }
  RestartDelayedUpdateData(false);
  prizesView->Show(prizes);
  co_return true;
}
}  // namespace Corvid
