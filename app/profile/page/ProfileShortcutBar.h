// ProfileShortcutBar: the ways from one's own plain profile page to the settings and to the avatars.
#pragma once
#include "app/Corvid.h"
#include "engine/scene/Component.h"

namespace Corvid {
class ProfileShortcutBar final : public Component {
 public:
  Engine::Event<> OnSettingsButtonClicked, OnCustomizeButtonClicked;

 private:
  void OnCreated() override;

  Ref<Button> settingsButton, customizeButton;
};
}  // namespace Corvid
