/*
 * Closes the plain popup when a failure text appears, and treats that text as news until a pointer
 * goes down.
 */
#include "app/ui/popups/FailureInPlace.h"

#include "app/ui/popups/PopupPanel.h"
#include "engine/scene/ComponentTable.h"
#include "engine/ui/input/Pointer.h"

namespace Corvid {
COMPONENT(FailureInPlace)

bool FailureInPlace::IsNews() {
  return newest && newest->IsActive();
}

void FailureInPlace::OnEnabled() {
  newest = this;
  PlainPopup.Try(&PopupPanel::Close);
}

void FailureInPlace::OnFrame() {
  // An older text leaves the newest one alone.
  if (newest == this && Pointer::WentDown()) newest = nullptr;
}
}  // namespace Corvid
