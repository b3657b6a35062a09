/*
 * Compares frame numbers so that a failure isn't told both in place and by a popup, whichever of
 * the two comes first.
 */
#include "app/ui/popups/errors/FailureInPlace.h"

#include "app/ui/popups/PopupPanel.h"
#include "engine/scene/ComponentTable.h"

namespace Corvid {
COMPONENT(FailureInPlace)

bool FailureInPlace::IsTogether(std::int64_t frame, ServerErrorType type) {
  static constexpr int FRAMES_OF_AN_OUTAGE = 10;
  // Words 4 frames after a popup belong to it only for NO_INTERNET.
  return FrameNumber() - frame <= (type == ServerErrorType::NO_INTERNET ? FRAMES_OF_AN_OUTAGE : 0);
}

void FailureInPlace::Replaces(const Ref<PopupPanel>& popup, ServerErrorType type) {
  plainPopup = popup;
  popupType = type;
  popupCameIn = FrameNumber();
}

void FailureInPlace::SparePopup() {
  cameIn = FrameNumber();
  if (IsTogether(popupCameIn, popupType)) plainPopup.Destroy();
}
}  // namespace Corvid
