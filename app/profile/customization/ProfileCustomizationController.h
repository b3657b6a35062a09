// ProfileCustomizationController: the screen on which the user chooses an avatar.
#pragma once
#include "app/Corvid.h"
#include "engine/scene/Component.h"

namespace Corvid {
class AvatarSelectionList;

class ProfileCustomizationController final : public Component {
 private:
  void OnCreated() override;
  void OnStarted() override;
  void OnClose();

  Ref<AvatarSelectionList> avatarSelectionList;
  Ref<Button> closeButton;
};
}  // namespace Corvid
