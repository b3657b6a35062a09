// ContestProgress: what a screen that follows a contest has to tell its user: that it has ended, once for all
// screens together, or that it was cancelled.
//
//   switch (progress.Update(*scoring.ContestInfo, scoring.RewardState)) {
#pragma once
#include "app/contests/Buffer.h"
#include "app/contests/ContestInfo.h"

namespace Corvid {
enum class ContestNews { None, Ended, Cancelled };

class ContestProgress {
 public:
  // To be called with each answer.
  // A contest has ended when its prize is known, and only a user who has seen it run is told.
  ContestNews Update(const IContestInfo& contest, ContestRewardState rewardState);
  // To be called for an answer without the contest.
  void Reset() { isInProgress = false; }
  // Keeps other screens from telling of this end too.
  // Also for a screen that tells of one which it hasn't watched.
  static void MarkAsTold(const std::string& contestId);

 private:
  bool isInProgress = false;
};
}  // namespace Corvid
