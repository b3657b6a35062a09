// Drags on a canvas in a texture. Handlers stand on its controls and tell the card's trigger what lies under
// the finger; the trigger then adds a sub-trigger to itself, which takes the drag and passes it on.
#pragma once
#include "app/Corvid.h"
#include "engine/scene/Component.h"
#include "engine/ui/input/PointerEvent.h"

namespace Engine {
class Slider;
}

namespace Corvid {

// Marks a control on a card's face. A tap on the control is no tap on the card.
class InteractableTriggerHandler : public Component {
 public:
  // Called when the finger arrives over the control, and when it leaves.
  virtual void Prepare(PointerEvent& /*event*/) {}
  virtual void WrapUp(PointerEvent& /*event*/) {}
};

// Marks a control that does nothing else.
// On a flat card, which the pointer reaches by itself, it takes the click.
class InteractableTriggerBlockerHandler final : public InteractableTriggerHandler,
                                                public Engine::ClickHandler {
 public:
  void OnClick(PointerEvent&) override {}
};

class InteractableTriggerScrollRectHandler final : public InteractableTriggerHandler {
 public:
  void WrapUp(PointerEvent& event) override;

 private:
  Ref<ScrollArea> scrollRect;
};

// Stands on any slider, not only on scrollbars.
class InteractableTriggerScrollbarHandler final : public InteractableTriggerHandler {
 public:
  void WrapUp(PointerEvent& event) override;

 private:
  Ref<Slider> scrollBar;
};

class InteractableSubTrigger : public Component, public DragHandler {
 public:
  // Adding a handler twice has no further effect.
  void AddHandler(const Ref<InteractableTriggerHandler>& handler, PointerEvent& event);
  void WrapUp(PointerEvent& event);

  void OnDragReady(PointerEvent& event) override;
  void OnDragMove(PointerEvent& event) override;

 private:
  std::vector<Ref<InteractableTriggerHandler>> handlers;
};

class InteractableScrollRectTrigger final : public InteractableSubTrigger {
 public:
  void OnDragBegin(PointerEvent& event) override;
  void OnDragEnd(PointerEvent& event) override;
};

// A scrollbar follows the finger from the press on.
class InteractableScrollbarTrigger final : public InteractableSubTrigger {
 public:
  void OnDragReady(PointerEvent& event) override;
};
}  // namespace Corvid
