// ContestDetailsController: the screen of a contest's details. It leaves all to one of two controllers: for a
// contest to join, or for one that the user is in.
#pragma once
#include "app/contests/ContestInitializationData.h"
#include "app/ui/navigation/IInitializer.h"
#include "engine/scene/Component.h"

namespace Corvid {
class ContestDetailsControllerBase;
class UpcomingContestDetailsController;

class ContestDetailsController final : public Component, public ITypedInitializer<ContestInitializationData> {
 public:
  void Initialize(const ContestInitializationData& data) override;

  void OnCreated() override;

 private:
  void Choose(bool isJoined);

  Ref<UpcomingContestDetailsController> upcomingContestDetailsController;
  Ref<ContestDetailsControllerBase> joinedContestDetailsController;
};
}  // namespace Corvid
