#include "app/ui/kit/Working.h"

#include "engine/scene/ComponentTable.h"
#include "engine/ui/Group.h"

namespace Corvid {

COMPONENT(Working, FIELD(mark), FIELD(on), METHOD(SetOn))

void Working::SetOn(bool value) {
  if (on == value) return;
  on = value;
  ShowState();
}

void Working::OnCreated() {
  if (on) ShowState();
}

void Working::ShowState() {
  // The text keeps its place, and with it the button its width.
  for (const Ref<SceneObject>& child : GetObject()->GetChildren())
    if (child != mark) child->GetOrAdd<Group>()->SetOpacity(on ? 0 : 1);
  mark.Show(on);
  GetObject()->GetOrAdd<Group>()->SetInteractable(!on);  // the button's own state stays as it is
}
}  // namespace Corvid
