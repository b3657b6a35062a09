// ContestEventsScoringController: the screen of the rules by which a contest is scored, opened with the id of
// its rubric.
#pragma once
#include "app/contests/HeatIndexManager.h"
#include "app/contests/screens/ContestsControllerBase.h"
#include "app/ui/navigation/IInitializer.h"

namespace Corvid {
class ContestEventsScoringView;
class HeatIndexTierListView;

class ContestEventsScoringController final : public ContestsControllerBase,
                                             public ITypedInitializer<std::string> {
 public:
  void Initialize(const std::string& initializerData) override { contestEventsScoringId = initializerData; }

 private:
  void OnScreenCreated() override;
  void ShowDataLoading() override;
  Task<bool> UpdateDataAsync(std::stop_token cancellationToken) override;

  Ref<ContestEventsScoringView> eventsScoringView;
  Ref<HeatIndexTierListView> heatTierListView;

  std::string contestEventsScoringId;
};
}  // namespace Corvid
