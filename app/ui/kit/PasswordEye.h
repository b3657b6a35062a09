// PasswordEye: the button in a password's field that shows it in clear, and masks it again.
#pragma once
#include "app/Corvid.h"
#include "engine/scene/Component.h"

namespace Corvid {
class PasswordEye final : public Component {
 public:
  void OnCreated() override;
  void OnEnabled() override { ShowPasswordText(false); }

 private:
  void HandleShowPasswordText();
  void ShowPasswordText(bool isInClear);

  Ref<TextInput> input;
  Ref<Button> showPasswordTextButton;
  Ref<SceneObject> showPasswordImage, hidePasswordImage;  // while it is in clear; while it is masked
};
}  // namespace Corvid
