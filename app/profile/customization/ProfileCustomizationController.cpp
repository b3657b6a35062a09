#include "app/profile/customization/ProfileCustomizationController.h"

#include "app/profile/customization/AvatarSelectionList.h"
#include "app/ui/navigation/Navigator.h"
#include "engine/scene/ComponentTable.h"
#include "engine/ui/controls/Button.h"

namespace Corvid {
COMPONENT(ProfileCustomizationController, FIELD(avatarSelectionList), FIELD(closeButton))

void ProfileCustomizationController::OnCreated() {
  Listen(closeButton->Clicked, &ProfileCustomizationController::OnClose);
}

// The list is set up no earlier, since its parts are created only by now.
void ProfileCustomizationController::OnStarted() {
  if (Check(avatarSelectionList, "avatarSelectionList")) avatarSelectionList->Init(AvatarListType::Assigning);
}

void ProfileCustomizationController::OnClose() {
  Navigator::NavigateBack();
}
}  // namespace Corvid
