#include "app/contests/ContestProgress.h"

namespace Corvid {
// Each user's latest contests whose end was told already, as long as the app runs.
static Buffer<std::string> processedCompletedContestsBuffer(50);

void ContestProgress::MarkAsTold(const std::string& contestId) {
  processedCompletedContestsBuffer.Add(contestId);
}

ContestNews ContestProgress::Update(const IContestInfo& contest, ContestRewardState rewardState) {
  const bool wasInProgress = std::exchange(
      isInProgress, contest.State < ContestState::FINAL || rewardState < ContestRewardState::CLAIMABLE);
  // Each screen tells of a cancelled contest, since it has to close.
  if (contest.State == ContestState::CANCELLED) return ContestNews::Cancelled;
  if (!wasInProgress || isInProgress || processedCompletedContestsBuffer.Contains(contest.Id))
    return ContestNews::None;
  MarkAsTold(contest.Id);
  return ContestNews::Ended;
}
}  // namespace Corvid
