/*
 * Passes drags from a card's trigger to the control drawn in its texture. A sub-trigger keeps no
 * receiver: for each drag event it asks the canvases anew through EventPasser, and sends to what
 * they find. The handlers it collects are prepared as they are added, and wrapped up together at
 * the end.
 */
#include "app/ui/input/InteractableSubTrigger.h"

#include "app/ui/input/IInteractableTriggered.h"
#include "engine/scene/ComponentTable.h"
#include "engine/ui/controls/ScrollArea.h"
#include "engine/ui/controls/Slider.h"

namespace Corvid {

COMPONENT(InteractableTriggerBlockerHandler)
COMPONENT(InteractableTriggerScrollRectHandler, FIELD(scrollRect))
COMPONENT(InteractableTriggerScrollbarHandler, FIELD(scrollBar))

void InteractableTriggerScrollRectHandler::WrapUp(PointerEvent& event) {
  event.Dragging = false;
  // The scroll area is told of the end here, since the trigger removes the sub-trigger right after
  // this.
  scrollRect->OnDragEnd(event);
  scrollRect->OnDragReady(event);
}

void InteractableTriggerScrollbarHandler::WrapUp(PointerEvent& event) {
  event.Dragging = false;
  scrollBar->OnRelease(event);
  scrollBar->OnDragReady(event);
}

void InteractableSubTrigger::AddHandler(const Ref<InteractableTriggerHandler>& handler, PointerEvent& event) {
  // The trigger adds the same handler again at each look under the finger, yet Prepare must run
  // only once.
  if (std::ranges::count(handlers, handler)) return;
  handlers.push_back(handler);
  handler->Prepare(event);
}

void InteractableSubTrigger::WrapUp(PointerEvent& event) {
  for (const auto& handler : handlers) handler.Try(&InteractableTriggerHandler::WrapUp, event);
}

void InteractableSubTrigger::OnDragReady(PointerEvent& event) {
  EventPasser<DragHandler>(GetObject(), event, InteractableInputType::InitDrag)
      .Send(&DragHandler::OnDragReady);
}

void InteractableSubTrigger::OnDragMove(PointerEvent& event) {
  EventPasser<DragHandler>(GetObject(), event, InteractableInputType::Drag).Send(&DragHandler::OnDragMove);
}

void InteractableScrollRectTrigger::OnDragBegin(PointerEvent& event) {
  EventPasser<DragHandler>(GetObject(), event, InteractableInputType::BeginDrag)
      .Send(&DragHandler::OnDragBegin);
}

void InteractableScrollRectTrigger::OnDragEnd(PointerEvent& event) {
  EventPasser<DragHandler>(GetObject(), event, InteractableInputType::EndDrag).Send(&DragHandler::OnDragEnd);
}

void InteractableScrollbarTrigger::OnDragReady(PointerEvent& event) {
  InteractableSubTrigger::OnDragReady(event);
  // Set on the card's own event, as the forwarded one is a separate copy.
  event.UseThreshold = false;
  OnDragMove(event);
}
}  // namespace Corvid
