// BackButtonTrigger: lets the device's back key press a button while that is shown.
#pragma once
#include "app/Corvid.h"
#include "engine/scene/Component.h"

namespace Corvid {
class BackButtonTrigger : public Component {
 public:
  bool Active = true;
  // Whether it took the key.
  bool OnBack();

  void OnEnabled() override;
  void OnDisabled() override;

 private:
  Ref<Button> btn;  // the one beside it, if unset
};
}  // namespace Corvid
