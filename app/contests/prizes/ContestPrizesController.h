// ContestPrizesController: the screen of a contest's prizes.
#pragma once
#include "app/contests/ContestInitializationData.h"
#include "app/contests/screens/ContestsControllerBase.h"
#include "app/ui/navigation/IInitializer.h"

namespace Corvid {
class ContestPrizesView;

class ContestPrizesController final : public ContestsControllerBase,
                                      public ITypedInitializer<ContestInitializationData> {
 public:
  // Has to come before the first update, which reads the contest id to decide whether to fetch.
  void Initialize(const ContestInitializationData& data) override;

 private:
  void OnScreenCreated() override;
  void ShowDataLoading() override;
  // False if the fetch failed; the view is then not filled.
  Task<bool> UpdateDataAsync(std::stop_token cancellationToken) override;

  Ref<ContestPrizesView> prizesView;

  std::string contestId;  // empty: the prizes came along
  // Goes to the service along with contestId, and has no effect without one.
  bool isJoined = false;
  // Set by Initialize, then replaced by each successful fetch.
  ContestPrizes prizes;
};
}  // namespace Corvid
