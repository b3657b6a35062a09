// ButtonDepressedDetection: tells of a press on a button, even on one that is off. It takes no drags, so
// they go to the scroll view around it.
#pragma once
#include "app/Corvid.h"
#include "engine/scene/Component.h"
#include "engine/ui/input/PointerEvent.h"

namespace Corvid {
class ButtonDepressedDetection : public Component, public PressHandler, public HoverHandler {
 public:
  Engine::Event<bool> OnDepressed;  // whether the button is interactable
  Engine::Event<> OnCancel;         // the finger has left it, or scrolls
  Engine::Event<> onClickOnDeactivatedButton;

  void OnCreated() override;
  void OnPress(PointerEvent& event) override;
  void OnRelease(PointerEvent& event) override;
  void OnLeave(PointerEvent& event) override;

 private:
  void Cancel();

  Ref<Button> deactivatedButton;  // the one beside it, if unset
  bool isCanceled = false;
};
}  // namespace Corvid
