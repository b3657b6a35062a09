/*
 * Switches toggles on and off, and lets a group keep at most one of them on. SetOn, SetQuietly and
 * the group all go through Toggle::Switch, which asks the group, stores the value, shows the
 * parts, has the group switch off the others and raises Changed last. Quiet changes stay quiet for
 * the others too.
 */
#include "engine/ui/controls/Toggle.h"

#include "engine/scene/ComponentTable.h"

namespace Engine {
COMPONENT(Toggle, STATE(on, SetOn), FIELD(Changed, "changed"), FIELD(group), FIELD(WhenOn, "whenOn"),
          FIELD(WhenOff, "whenOff"), METHOD(SetOn), METHOD(SetQuietly), BASE(Control))
COMPONENT(ToggleGroup, FIELD(AllowNone, "allowNone"))

void Toggle::Enlist() {
  Control::Enlist();
  if (const Ref<SceneObject> parent = GetObject()->GetParent(); parent && !group.WasSet())
    group = parent->Get<ToggleGroup>();
  group.Try(&ToggleGroup::Join, this);
  ShowParts();
}

void Toggle::SetOn(bool value) {
  Switch(value, Tell::Yes);
}
void Toggle::SetQuietly(bool value) {
  Switch(value, Tell::No);
}

void Toggle::Switch(bool value, Tell tell) {
  if (on == value || (group && !group->Allows(*this, value))) return;
  // Stored before the others are switched off: Allows lets them go only because this one is on by
  // then.
  on = value;
  ShowParts();
  StateShown.Raise(false);
  if (on) group.Try(&ToggleGroup::SwitchOffOthers, this, tell);
  if (tell == Tell::Yes) Changed.Raise(on);
}

void Toggle::ShowParts() {
  WhenOn.Show(on);
  WhenOff.Show(!on);
}

void Toggle::SetGroup(const Ref<ToggleGroup>& value) {
  if (group == value) return;
  group.Try(&ToggleGroup::Leave, this);
  group = value;
  group.Try(&ToggleGroup::Join, this);
}

void Toggle::OnClick(PointerEvent& event) {
  if (event.Button == PointerButton::Left && !event.Dragging && IsUsable()) SetOn(!on);
}

Ref<Toggle> ToggleGroup::GetChosen() const {
  for (const Ref<Toggle>& toggle : toggles)
    if (toggle && toggle->on) return toggle;
  return {};
}

void ToggleGroup::OnStarted() {
  // Without a choice the first toggle to join is switched on, and this raises its Changed.
  if (!AllowNone && !GetChosen() && !toggles.empty()) toggles.front().Try(&Toggle::SetOn, true);
}

bool ToggleGroup::Allows(const Toggle& toggle, bool on) const {
  if (on || AllowNone) return true;
  return std::ranges::any_of(
      toggles, [&](const Ref<Toggle>& other) { return other && &*other != &toggle && other->on; });
}

void ToggleGroup::Join(const Ref<Toggle>& toggle) {
  // Keeps a toggle that joins twice from being listed twice.
  Leave(toggle);
  toggles.push_back(toggle);
  // The newcomer wins, and the one that was on goes off without an event.
  if (toggle->on) SwitchOffOthers(toggle, Toggle::Tell::No);
}

void ToggleGroup::Leave(const Ref<Toggle>& toggle) {
  std::erase_if(toggles, [&](const Ref<Toggle>& known) { return !known || known == toggle; });
}

void ToggleGroup::SwitchOffOthers(const Ref<Toggle>& toggle, Toggle::Tell tell) {
  // Goes through a copy, as handlers of Changed may make toggles join or leave.
  for (const Ref<Toggle>& other : std::vector(toggles))
    if (other != toggle) other.Try(&Toggle::Switch, false, tell);
}
}  // namespace Engine
