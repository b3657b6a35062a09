/*
 * Keeps the opacity and the interactable flag, reports real changes, and answers whether an object
 * may be used by asking each group up the tree.
 */
#include "engine/ui/Group.h"

#include "engine/base/Changes.h"
#include "engine/scene/ComponentTable.h"
#include "engine/ui/layout/Rectangle.h"

namespace Engine {
COMPONENT(Group, PROPERTY(Opacity), FLAG(Interactable), FIELD(TakesTouches, "takesTouches"),
          METHOD(SetInteractable))

void Group::SetOpacity(double value) {
  if (opacity == value) return;
  opacity = value;
  NoteChange();
}

void Group::SetInteractable(bool value) {
  if (interactable == value) return;
  interactable = value;
  ++switches;
  NoteChange();
}

void Group::OnSwitched() {
  Part::OnSwitched();
  ++switches;
}

bool Group::AllowUse(const SceneObject& object) {
  // One enabled group that isn't interactable is enough to refuse; a disabled one is passed over.
  if (const Ref<Group> group = object.Get<Group>(); group && group->IsEnabled() && !group->interactable)
    return false;
  const Ref<SceneObject> parent = object.GetParent();
  return !parent || AllowUse(*parent);
}
}  // namespace Engine
