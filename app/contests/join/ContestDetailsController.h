// ContestDetailsController: the screen of a contest's details, opened with the contest or its id, and whether
// the user is in it. It leaves the rest to the screen that fits.
#pragma once
#include "app/Corvid.h"
#include "app/ui/navigation/IInitializer.h"
#include "engine/scene/Component.h"

namespace Corvid {
class ContestDetailsControllerBase;
class UpcomingContestDetailsController;

class ContestDetailsController final : public Component, public IInitializer {
 public:
  void Initialize(const std::any& initializerData) override;

  void OnCreated() override;

 private:
  void Choose(bool isJoined);

  Ref<UpcomingContestDetailsController> upcomingContestDetailsController;
  Ref<ContestDetailsControllerBase> joinedContestDetailsController;
};
}  // namespace Corvid
