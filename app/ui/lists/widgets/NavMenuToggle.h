// NavMenuToggle: opens and closes the menu, by its button or by a tap beside it.
#pragma once
#include "app/Corvid.h"
#include "engine/scene/SceneObject.h"

namespace Corvid {
class NavMenuToggle : public Component {
 public:
  Engine::Event<bool> OnToggled;

  bool IsVisible() const { return visible; }
  void SetVisible(bool value);
  void UpdateVisibility(bool immediate);

  void OnCreated() override;

 private:
  void OnToggle() { SetVisible(!visible); }

  Ref<Button> toggleNavMenuButton, backgroundButton;
  Ref<SceneObject> navMenu;
  Ref<Animator> animator;
  std::string openAnim = "Open", closeAnim = "Close";
  bool visible = false;
};
}  // namespace Corvid
