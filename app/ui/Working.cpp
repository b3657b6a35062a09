/*
 * Switches a button between its usual content and a mark that shows it is busy. While on, the
 * other children turn invisible, the mark shows and the button can't be pressed; switching off
 * reverses all three.
 */
#include "app/ui/Working.h"

#include "engine/scene/ComponentTable.h"
#include "engine/ui/Button.h"
#include "engine/ui/Group.h"

namespace Corvid {
using namespace Engine;

COMPONENT(Working, FIELD(mark), FIELD(on), METHOD(SetOn))

// The text keeps its place, and with it the button its width.
static void Hide(SceneObject& object, bool isHidden) {
  Ref<Group> group = object.Get<Group>();
  if (!group) group = object.Add<Group>();
  group->SetOpacity(isHidden ? 0 : 1);
}

void Working::SetOn(bool value) {
  if (on == value) return;
  on = value;
  ShowState();
}

void Working::OnCreated() {
  // Content may set `on` beforehand, and SetOn would then return early, so the state is shown
  // here.
  if (on) ShowState();
}

void Working::ShowState() {
  for (const Ref<SceneObject>& child : GetObject()->GetChildren())
    if (child != mark) Hide(*child, on);
  mark.Show(on);
  GetObject()->Get<Button>()->SetInteractable(!on);
}
}  // namespace Corvid
