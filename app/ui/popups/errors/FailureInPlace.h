// FailureInPlace: stands on the words by which a screen tells, where things would be, that they couldn't be
// had. No popup says the same beside it: what tells of a failure in the frame in which they come up is the
// same call's, and any other has its own to say.
#pragma once
#include "app/Corvid.h"
#include "engine/base/Time.h"
#include "engine/scene/Component.h"

namespace Corvid {
class PopupPanel;

class FailureInPlace final : public Component {
 public:
  static bool IsNews() { return cameIn == FrameNumber(); }
  // Marks a popup that says no more than that a call has failed, and so isn't needed beside such words.
  static void Replaces(const Ref<PopupPanel>& popup);

 private:
  void OnEnabled() override;

  static inline std::int64_t cameIn = -1, popupCameIn = -1;  // which frame
  static inline Ref<PopupPanel> plainPopup;
};
}  // namespace Corvid
