// ContestScoringController: the screen of what the user scores in a contest, as the servers have worked it
// out. It is opened with the contest's id.
#pragma once
#include "app/contests/scoring/ContestPointsFilterView.h"
#include "app/contests/screens/ContestsControllerBase.h"
#include "app/ui/navigation/IInitializer.h"

namespace Corvid {
class ContestScoringView;

class ContestScoringController final : public ContestsControllerBase, public ITypedInitializer<std::string> {
 public:
  void Initialize(const std::string& initializerData) override;

 private:
  void OnScreenCreated() override;
  void ShowDataLoading() override;
  Task<bool> UpdateDataAsync(std::stop_token cancellationToken) override;
  bool ShowsComingSoon();

  void OnSeeScheduleSelected(const IContestInfo& contest);
  void OnSeeEventsScoringSelected(const IContestInfo& contest);
  void OnPointsFilterTypeSelected(ContestPointsFilterType type);

  Ref<ContestScoringView> scoringView;
  Ref<SceneObject> comingSoonView;  // shown in place of the score while the feature is off

  std::string contestId;
  std::shared_ptr<const IContestScoringInfo> scoring;
  ContestPointsFilterType pointsFilterType = ContestPointsFilterType::ALL;
  ContestProgress progress;
};
}  // namespace Corvid
