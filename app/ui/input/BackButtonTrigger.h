// BackButtonTrigger: lets the device's back key press a button while that is shown.
#pragma once
#include "app/Corvid.h"
#include "engine/scene/Component.h"

namespace Corvid {
class BackButtonTrigger : public Component {
 public:
  bool Active = true;
  // Whether the button took the key. If not, others get it.
  bool OnBack();

  void OnEnabled() override;
  void OnDisabled() override;

 private:
  Ref<Button> btn;  // the one beside it, if unset
};
}  // namespace Corvid
