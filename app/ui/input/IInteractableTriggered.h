// IInteractableTriggered: the way of the pointer's events into a canvas that is drawn into a texture.
#pragma once
#include "app/Corvid.h"
#include "engine/ui/input/Pointer.h"

namespace Corvid {
enum class InteractableInputType {
  InteractableTrigger,
  PointerEnter,
  PointerExit,
  PointerUp,
  PointerDown,
  PointerClick,
  Scroll,
  InitDrag,
  BeginDrag,
  Drag,
  EndDrag
};

struct ForwardedInput {
  Ref<SceneObject> Target;  // absent when nothing there takes the event
  PointerEvent Event;       // in pixels of the texture

  explicit operator bool() const { return bool(Target); }
  template <class Handler>
  bool Send(void (Handler::*method)(PointerEvent&)) {
    return Pointer::Send(Target, method, Event);
  }
};

class IInteractableTriggered {
 public:
  // The nearest object upwards that handles the kind of event in question.
  using FindHandler = Ref<SceneObject> (*)(Ref<SceneObject> from);

  // Finds the receiver without sending to it: that is the caller's business.
  virtual ForwardedInput OnInputEvent(const PointerEvent& event, InteractableInputType input,
                                      FindHandler find) = 0;

 protected:
  ~IInteractableTriggered() = default;
};

// Asks all such canvases on and below the object, until one has a receiver.
template <class Handler>
ForwardedInput EventPasser(const Ref<SceneObject>& object, const PointerEvent& event,
                           InteractableInputType input) {
  for (const Ref<IInteractableTriggered>& canvas : object->GetAllBelow<IInteractableTriggered>())
    if (ForwardedInput found = canvas->OnInputEvent(event, input, &Pointer::FindUp<Handler>)) return found;
  return {};
}
}  // namespace Corvid
