// Toggle: on or off. In a group one of them is on.
#pragma once
#include "engine/base/Event.h"
#include "engine/ui/controls/Control.h"

namespace Engine {
class ToggleGroup;

class Toggle : public Control, public ClickHandler {
 public:
  bool IsOn() const { return on; }
  // The last toggle that is on in its group stays on, unless the group allows none.
  void SetOn(bool value);
  void SetQuietly(bool value);
  // Also raised when code sets the toggle.
  Event<bool> Changed;

  // Unless told otherwise, this is the group of the node above.
  Ref<ToggleGroup> GetGroup() const { return group; }
  void SetGroup(const Ref<ToggleGroup>& value);
  // Shown while the toggle is on, or while it is off.
  Ref<SceneObject> WhenOn, WhenOff;

  void OnClick(PointerEvent& event) override;

 private:
  enum class Tell { Yes, No };
  friend class ToggleGroup;

  void Enlist() override;
  void Switch(bool value, Tell tell);
  void ShowParts();

  bool on = false;
  Ref<ToggleGroup> group;
};

class ToggleGroup final : public Component {
 public:
  // Whether the toggle that is on may be switched off.
  bool AllowNone = false;
  // The toggle that is on. Absent when none is.
  Ref<Toggle> GetChosen() const;

 private:
  friend class Toggle;
  void OnStarted() override;
  void Join(const Ref<Toggle>& toggle);
  void Leave(const Ref<Toggle>& toggle);
  bool Allows(const Toggle& toggle, bool on) const;
  void SwitchOffOthers(const Ref<Toggle>& toggle, Toggle::Tell tell);

  std::vector<Ref<Toggle>> toggles;
};
}  // namespace Engine
