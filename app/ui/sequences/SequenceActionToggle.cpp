/*
 * Puts one step behind a switch. While it is off, running yields true at once, and a tap, a cancel
 * or a cleanup never reaches the wrapped step.
 */
#include "app/ui/sequences/SequenceActionToggle.h"

#include "engine/scene/ComponentTable.h"

namespace Corvid {

COMPONENT(SequenceActionToggle, FIELD(action), FIELD(IsActive, "isActive"), BASE(SequenceAction))

Task<bool> SequenceActionToggle::ExecuteInternal() {
  co_return !IsActive || co_await ExecuteMember(action);
}

bool SequenceActionToggle::Iterate() {
  return IsActive && action && action->Iterate();
}

void SequenceActionToggle::CancelInternal() {
  if (IsActive) CancelMembers({action});
}

void SequenceActionToggle::Cleanup() {
  SequenceAction::Cleanup();
  if (IsActive) CleanupMembers({action});
}
}  // namespace Corvid
