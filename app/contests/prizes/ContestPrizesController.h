// ContestPrizesController: the screen of a contest's prizes. It is opened with them, or with the contest's id
// and whether the user is in it.
#pragma once
#include "app/contests/screens/ContestsControllerBase.h"
#include "app/ui/navigation/IInitializer.h"

namespace Corvid {
class ContestPrizesView;

class ContestPrizesController final : public ContestsControllerBase, public IInitializer {
 public:
  void Initialize(const std::any& initializerData) override;

 private:
  void OnScreenCreated() override;
  void ShowDataLoading() override;
  Task<bool> UpdateDataAsync(std::stop_token cancellationToken) override;

  Ref<ContestPrizesView> prizesView;

  std::string contestId;  // empty: the prizes came along
  bool isJoined = false;
  ContestPrizes prizes;
};
}  // namespace Corvid
