// JoinedContestDetailsController: the details of a contest that the user is in, kept fresh, with word of its
// end. JoinedContestDetailsView shares its parts with the view of a contest to enter.
#pragma once
#include "app/contests/join/ContestDetailsControllerBase.h"
#include "app/contests/join/ContestDetailsView.h"

namespace Corvid {
class JoinedContestDetailsView final : public ContestDetailsView {
 public:
  using ContestDetailsView::Show;
  void Show(const IJoinedContestFullInfo& contest);
};

class JoinedContestDetailsController final : public ContestDetailsControllerBase {
 public:
  void Initialize(std::string id) override;

 private:
  Ref<ContestDetailsView> GetContestDetailsView() const override { return joinedContestDetailsView; }
  bool IsJoined() const override { return true; }
  Task<bool> UpdateDataAsync(std::stop_token cancellationToken) override;

  void OnSeeEligibleCardsSelected(const IContestInfo& contest) override;
  void OnSeePrizesSelected(const IContestInfo& contest) override;
  void OnSeeScheduleSelected(const IContestInfo& contest) override;

  Ref<JoinedContestDetailsView> joinedContestDetailsView;

  std::string contestId;
  ContestProgress progress;
};
}  // namespace Corvid
