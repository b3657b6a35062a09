/*
 * Applies each step's effect within ExecuteInternal and reports it as played at once, with nothing
 * to await. The visibility and text steps share one helper between running and cancelling, so both
 * ways lead to the same end state.
 */
#include "app/ui/sequences/InstantActions.h"

#include "engine/scene/ComponentTable.h"
#include "engine/scene/SceneObject.h"
#include "engine/ui/Text.h"

namespace Corvid {

COMPONENT(SequenceActionObjectVisibility, FIELD(show), FIELD(objects), BASE(SequenceAction))
COMPONENT(SequenceActionTextSetter, FIELD(textField), FIELD(targetText), BASE(SequenceAction))
COMPONENT(SequenceActionTrigger, FIELD(Callback, "callback"), BASE(SequenceAction))

// The action's own creation would undo this if it came later.
void SequenceActionObjectVisibility::ShowObjects(bool on) {
  // With `show` set, a late OnCreated would hide objects that a cancelled step has just shown.
  EnsureCreated();
  for (const Ref<SceneObject>& object : objects) object.Show(on);
}

Task<bool> SequenceActionObjectVisibility::ExecuteInternal() {
  ShowObjects(show);
  co_return true;
}

void SequenceActionTextSetter::Init(std::string text) {
  textField.Try(&Text::SetText, std::move(text));
}

void SequenceActionTextSetter::SetTextToTarget() {
  // An empty target leaves the present text standing.
  if (!targetText.empty()) textField.Try(&Text::SetText, targetText);
}

Task<bool> SequenceActionTextSetter::ExecuteInternal() {
  SetTextToTarget();
  co_return true;
}

Task<bool> SequenceActionTrigger::ExecuteInternal() {
  Callback.Raise();
  co_return true;
}
}  // namespace Corvid
