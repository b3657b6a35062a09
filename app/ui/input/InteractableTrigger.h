// InteractableTrigger: what a finger touches of a card. The faces of a card in space are canvases drawn into
// textures, which the pointer can't reach: so each event is first offered to the controls there, and only
// what none of them takes is a press or a click of the card.
#pragma once
#include "app/Corvid.h"
#include "app/ui/input/IInteractableTriggered.h"
#include "engine/ui/controls/Control.h"

namespace Corvid {
class InteractableSubTrigger;
class InteractableTriggerHandler;

class InteractableTrigger final : public Control, public Engine::ClickHandler {
 public:
  using InputType = InteractableInputType;

  Engine::Event<bool> OnPressedStateChanged;
  Engine::Event<> OnClicked;

  // Takes drags for as long as the finger is over something that scrolls. Other drags go to what lies around.
  void CheckForInteractiveTrigger(PointerEvent& event);
  void RemoveAllSubTriggers();

  void OnPress(PointerEvent& event) override;
  void OnRelease(PointerEvent& event) override;
  void OnClick(PointerEvent& event) override;
  void OnDisabled() override { RemoveAllSubTriggers(); }

 private:
  template <class SubTrigger>
  void SetupHandler(PointerEvent& event, Ref<InteractableSubTrigger>& subTrigger,
                    const Ref<InteractableTriggerHandler>& handler);
  void Remove(Ref<InteractableSubTrigger>& subTrigger);

  ForwardedInput pressed;      // the control that took the press also gets the release
  Ref<SceneObject> clickable;  // a click begins and ends on the same control, or on none
  bool preventClick = false;
  Ref<InteractableSubTrigger> scrollbarHandler, scrollRectHandler;
};

// Stands beside a trigger, and has that look under the finger for as long as the finger is down.
class InteractableTriggerUpdater final : public Component, public PressHandler {
 public:
  bool CanInteract() const { return isHeld; }

  void OnPress(PointerEvent& event) override { Hold(true, event); }
  void OnRelease(PointerEvent& event) override { Hold(false, event); }
  void OnFrame() override;
  void OnDisabled() override { isHeld = false; }

 private:
  void Hold(bool value, const PointerEvent& event);
  void Check(Vector2 pixel);

  Ref<InteractableTrigger> trigger;
  bool isHeld = false;
};
}  // namespace Corvid
