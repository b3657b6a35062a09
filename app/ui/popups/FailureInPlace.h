// FailureInPlace: stands on the words by which a screen tells, where things would be, that they couldn't be
// had. No popup says the same beside it, until the user does something that may fail anew.
#pragma once
#include "app/Corvid.h"
#include "engine/scene/Component.h"

namespace Corvid {
class PopupPanel;

class FailureInPlace final : public Component {
 public:
  static bool IsNews();

  // The popup that says no more than that a call has failed, while it shows and nobody waits for its end.
  static inline Ref<PopupPanel> PlainPopup;

 private:
  void OnEnabled() override;
  void OnFrame() override;

  static inline Ref<FailureInPlace> newest;  // until the user touches the screen
};
}  // namespace Corvid
