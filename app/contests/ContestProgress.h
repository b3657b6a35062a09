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
  // With each answer. It has ended when the prize is known, and only who has seen it run is told.
  ContestNews Update(const IContestInfo& contest, ContestRewardState rewardState);
  // An answer without the contest.
  void Reset() { isInProgress = false; }
  // Also for who tells of an end that it hasn't watched.
  static void MarkAsTold(const std::string& contestId);

 private:
  bool isInProgress = false;
};
}  // namespace Corvid
