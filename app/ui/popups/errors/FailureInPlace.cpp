#include "app/ui/popups/errors/FailureInPlace.h"

#include "app/ui/popups/PopupPanel.h"
#include "engine/scene/ComponentTable.h"

namespace Corvid {
COMPONENT(FailureInPlace)

void FailureInPlace::Replaces(const Ref<PopupPanel>& popup) {
  plainPopup = popup;
  popupCameIn = FrameNumber();
}

void FailureInPlace::OnEnabled() {
  cameIn = FrameNumber();
  if (popupCameIn == cameIn) plainPopup.Destroy();
}
}  // namespace Corvid
