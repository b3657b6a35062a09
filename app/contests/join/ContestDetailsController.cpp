#include "app/contests/join/ContestDetailsController.h"

#include "app/contests/join/UpcomingContestDetailsController.h"
#include "app/routes/LayoutDefinitions.h"
#include "engine/scene/ComponentTable.h"

namespace Corvid {
COMPONENT(ContestDetailsController, FIELD(upcomingContestDetailsController),
          FIELD(joinedContestDetailsController))

using ScreenType = LayoutDefinitions::ContestDetailsScreenType;

void ContestDetailsController::OnCreated() {
  Check(upcomingContestDetailsController, "upcomingContestDetailsController");
  Check(joinedContestDetailsController, "joinedContestDetailsController");
}

// Of the two controllers one is disabled, and so loads nothing.
void ContestDetailsController::Choose(bool isJoined) {
  upcomingContestDetailsController.Try(&Component::SetEnabled, !isJoined);
  joinedContestDetailsController.Try(&Component::SetEnabled, isJoined);
}

void ContestDetailsController::Initialize(const std::any& initializerData) {
  using Contest = UpcomingContestDetailsController::Contest;
  if (const auto* known = std::any_cast<std::pair<Contest, ScreenType>>(&initializerData)) {
    Choose(false);
    return upcomingContestDetailsController.Try(&UpcomingContestDetailsController::Open, known->first);
  }
  const auto* named = OpeningRecord<std::pair<std::string, ScreenType>>(initializerData);
  const bool isJoined = named && named->second == ScreenType::JOINED_CONTEST;
  Choose(isJoined);
  const Ref<ContestDetailsControllerBase> chosen =
      isJoined ? joinedContestDetailsController
               : Ref<ContestDetailsControllerBase>(upcomingContestDetailsController);
  if (chosen) chosen->Initialize(named ? named->first : "");
}
}  // namespace Corvid
