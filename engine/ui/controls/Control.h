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
  // Shown and interactable, and its groups and canvases agree.
  bool IsUsable() const;

  // None: its colour is its own.
  const std::optional<ControlColors>& GetColors() const { return colors; }
  void SetColors(const std::optional<ControlColors>& value);
  // What is coloured and shrinks; its own visual, if unset. What shrinks is a child, or the finger may slip
  // off its edge.
  Ref<Visual> Target;
  double PressedScale = 1;

  ControlState GetState() const;
  // It shows another state, or a toggle its other position: for whatever else follows it. True when it has
  // just appeared: at once.
  Event<bool> StateShown;

  void OnPress(PointerEvent& event) override;
  void OnRelease(PointerEvent& event) override;
  void OnEnter(PointerEvent& event) override;
  void OnLeave(PointerEvent& event) override;
  void OnSelect() override;
  void OnDeselect() override;

 protected:
  // Shows a state; at once when it has just appeared.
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
  std::optional<Vector3> resting;  // its scale, while it gives way: a copy made meanwhile grows back too
  AnyTask scaling;
  bool interactable = true;
  bool isPressed = false, isHovered = false;
};
}  // namespace Engine
