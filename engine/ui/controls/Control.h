// Control: base of all that is pressed, switched, pulled or filled in. Shows its state by colour, and by
// giving way under the finger.
#pragma once
#include "engine/base/Event.h"
#include "engine/base/Task.h"
#include "engine/base/math/Color.h"
#include "engine/scene/SceneObject.h"
#include "engine/ui/input/PointerEvent.h"

namespace Engine {
class Visual;

enum class ControlState { Normal, Highlighted, Pressed, Selected, Disabled };

struct ControlColors {
  Color Normal;
  std::optional<Color> Highlighted, Pressed, Selected, Disabled;  // unset: as normal
  double Fade = 0.08;                                             // seconds from one to the other

  bool operator==(const ControlColors&) const = default;
  const Color& Of(ControlState state) const;
};

class Control : public Component, public PressHandler, public HoverHandler, public SelectHandler {
 public:
  bool IsInteractable() const { return interactable; }
  void SetInteractable(bool value);
  // Whether the control is shown and interactable, and its groups and canvases agree.
  bool IsUsable() const;

  // Without these colours the control keeps its visual's own.
  const std::optional<ControlColors>& GetColors() const { return colors; }
  void SetColors(const std::optional<ControlColors>& value);
  // What is coloured and shrinks. When unset, it is the visual on the control's own object. What shrinks
  // should be a child, or the finger may slip off its edge.
  Ref<Visual> Target;
  double PressedScale = 1;

  ControlState GetState() const;
  // Raised when the control shows another state, or a toggle its other position, for whatever else follows
  // it. True means at once, since the control has just appeared.
  Event<bool> StateShown;

  void OnPress(PointerEvent& event) override;
  void OnRelease(PointerEvent& event) override;
  void OnEnter(PointerEvent& event) override;
  void OnLeave(PointerEvent& event) override;
  void OnSelect() override;
  void OnDeselect() override;

 protected:
  // Shows a state, and does so at once when the control has just appeared.
  virtual void OnState(ControlState state, bool atOnce);
  void Enlist() override;

 private:
  friend class ControlStates;

  void OnSwitched() override;
  bool IsAllowed() const;
  void ShowState();
  void ScaleTo(double scale, bool atOnce);

  std::optional<ControlColors> colors;
  std::optional<ControlState> shown;
  // the target's scale, while it gives way: a copy made meanwhile grows back too
  std::optional<Vector3> resting;
  AnyTask scaling;
  bool interactable = true;
  bool isPressed = false, isHovered = false;
};
}  // namespace Engine
