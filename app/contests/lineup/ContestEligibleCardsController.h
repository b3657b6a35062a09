// ContestEligibleCardsController: the screen of all one's cards that a contest's lineup could take.
#pragma once
#include "app/contests/ContestInitializationData.h"
#include "app/contests/screens/ContestsControllerBase.h"
#include "app/ui/navigation/IInitializer.h"

namespace Corvid {
class CollectionController;

class ContestEligibleCardsController final : public ContestsControllerBase,
                                             public ITypedInitializer<ContestInitializationData> {
 public:
  void Initialize(const ContestInitializationData& opened) override;

 private:
  struct Wanted {
    std::vector<IContestSlotInfo> Slots;
    std::optional<double> MaxCardBoost;
  };

  void OnScreenCreated() override;
  void ShowDataLoading() override;
  Task<bool> UpdateDataAsync(std::stop_token cancellationToken) override;
  Task<std::optional<Wanted>> FetchWanted(std::stop_token cancellationToken);
  void UpdateView(const Wanted& wanted);

  Ref<CollectionController> collectionController;

  std::string contestId;
  bool isJoined = false;
  std::optional<Wanted> data;  // what the screen was opened with; none: the contest tells it
  bool isShown = false;
};
}  // namespace Corvid
