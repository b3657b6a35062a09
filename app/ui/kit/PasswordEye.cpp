/*
 * Switches a text field between masked and clear, and shows the image that goes with it; each
 * enabling starts masked.
 */
#include "app/ui/kit/PasswordEye.h"

#include "engine/scene/ComponentTable.h"
#include "engine/scene/SceneObject.h"
#include "engine/ui/controls/Button.h"
#include "engine/ui/controls/TextInput.h"

namespace Corvid {
COMPONENT(PasswordEye, FIELD(input), FIELD(showPasswordTextButton), FIELD(showPasswordImage),
          FIELD(hidePasswordImage))

void PasswordEye::OnCreated() {
  Listen(showPasswordTextButton->Clicked, &PasswordEye::HandleShowPasswordText);
}

void PasswordEye::HandleShowPasswordText() {
  // Being masked now means that it shall be in clear next, so the field itself holds the state.
  ShowPasswordText(input->IsMasked());
}

void PasswordEye::ShowPasswordText(bool isInClear) {
  input->SetMasked(!isInClear);
  showPasswordImage.Show(isInClear);
  hidePasswordImage.Show(!isInClear);
}
}  // namespace Corvid
