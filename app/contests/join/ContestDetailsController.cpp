/*
 * Enables one of two controllers by IsJoined, then hands on what the screen was opened with. A
 * contest given whole goes to the upcoming controller's Open, and a mere id goes to the controller
 * chosen.
 */
#include "app/contests/join/ContestDetailsController.h"

#include "app/contests/join/UpcomingContestDetailsController.h"
#include "engine/scene/ComponentTable.h"

namespace Corvid {
COMPONENT(ContestDetailsController, FIELD(upcomingContestDetailsController),
          FIELD(joinedContestDetailsController))

void ContestDetailsController::OnCreated() {
  Check(upcomingContestDetailsController, "upcomingContestDetailsController");
  Check(joinedContestDetailsController, "joinedContestDetailsController");
}

// Of the two controllers one is disabled, and so loads nothing.
void ContestDetailsController::Choose(bool isJoined) {
  upcomingContestDetailsController.Try(&Component::SetEnabled, !isJoined);
  joinedContestDetailsController.Try(&Component::SetEnabled, isJoined);
}

void ContestDetailsController::Initialize(const ContestInitializationData& data) {
  Choose(data.IsJoined);
  if (data.Contest)
    return upcomingContestDetailsController.Try(&UpcomingContestDetailsController::Open, data.Contest);
  // The conversion to the base gives both branches one type, so that Initialize can be called
  // through it whichever is chosen.
  const Ref<ContestDetailsControllerBase> chosen =
      data.IsJoined ? joinedContestDetailsController
                    : Ref<ContestDetailsControllerBase>(upcomingContestDetailsController);
  if (chosen) chosen->Initialize(data.ContestId);
}
}  // namespace Corvid
