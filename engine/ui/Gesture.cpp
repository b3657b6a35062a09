/*
 * Turns the raw moves, presses and wheel turns of one pointer into calls on handlers in the tree.
 * Look renews what lies under the pointer when something has changed, and the other steps rely on
 * it. A press remembers its targets for pressing, clicking and dragging; moves may turn it into a
 * drag, and the release settles it and forgets them.
 */
#include "engine/ui/Gesture.h"

#include "engine/base/Changes.h"
#include "engine/draw/Camera.h"
#include "engine/ui/Canvas.h"
#include "engine/ui/Selection.h"
#include "engine/ui/Visual.h"

namespace Engine {
void Gesture::FindHits() {
  event.Hits.clear();
  for (const Ref<Visual>& visual : VisualsAt(event.Position)) {
    const Ref<SceneObject> object = visual->GetObject();
    // Compares only with the last entry, so an object whose visuals follow each other is listed
    // once.
    if (event.Hits.empty() || event.Hits.back() != object) event.Hits.push_back(object);
  }
  seenChanges = changeCount;
}

void Gesture::FindHovered() {
  const Ref<SceneObject> now = isPresent ? Pointer::FindUp<HoverHandler>(Top()) : nullptr;
  if (now == hovered) return;
  // Stored before the calls, so that a handler which leads back here finds the new state.
  const Ref<SceneObject> last = std::exchange(hovered, now);
  Pointer::Send(last, &HoverHandler::OnLeave, event);
  Pointer::Send(now, &HoverHandler::OnEnter, event);
}

// Again and again until the drag begins: a handler may be added in mid-press.
void Gesture::FindDragged() {
  if (event.Dragging || !pressedOn) return;
  const Ref<SceneObject> now = Pointer::FindUp<DragHandler>(pressedOn);
  if (now == dragged) return;
  dragged = now;
  Pointer::Send(now, &DragHandler::OnDragReady, event);
}

void Gesture::Look() {
  if (clickable && !clickable->IsActiveInTree()) clickable = nullptr;
  if (seenChanges != changeCount && (isPresent || isDown)) FindHits();
  FindHovered();
  if (isDown) FindDragged();
}

void Gesture::Move(Vector2 to, Device by) {
  device = by;
  isPresent = true;
  event.Delta = to - event.Position;
  event.Position = to;
  FindHits();
  Look();
  if (isDown && event.Delta != Vector2{}) Drag();
}

void Gesture::Drag() {
  if (!event.Dragging) {
    const double way = (event.Position - event.PressPosition).Length();
    // Measures the straight way from the press, not the path: with a threshold of 10, going 8 out
    // and back begins nothing. Without the threshold, the first movement begins the drag.
    if (!dragged || (event.UseThreshold && way < Pointer::GetDragThreshold())) return;
    event.Dragging = true;
    Pointer::Send(dragged, &DragHandler::OnDragBegin, event);
    // A drag takes the click from any other object. The one being dragged keeps it, and MayClick
    // decides at the release.
    if (clickable != dragged) clickable = nullptr;
    if (event.Pressed != dragged) {
      Pointer::Send(event.Pressed, &PressHandler::OnRelease, event);
      // Its press has ended here, so the release must not tell it again.
      event.Pressed = nullptr;
    }
  }
  Pointer::Send(dragged, &DragHandler::OnDragMove, event);
}

void Gesture::Press(PointerButton button) {
  if (isDown) return;
  isDown = wentDown = true;
  Look();
  event.Button = button;
  event.PressPosition = event.Position;
  event.Delta = {};
  event.Dragging = false;
  event.UseThreshold = event.MayClick = true;
  pressedOn = Top();
  dragged = nullptr;
  clickable = Pointer::FindUp<ClickHandler>(pressedOn);
  event.Pressed = Pointer::FindUp<PressHandler>(pressedOn);
  const Ref<Canvas> canvas = pressedOn ? Canvas::Of(*pressedOn) : nullptr;
  event.PressCamera = canvas ? canvas->GetCamera() : nullptr;

  if (Pointer::FindUp<SelectHandler>(pressedOn) != Selection::Get()) Selection::Clear();
  Pointer::Send(event.Pressed, &PressHandler::OnPress, event);
  // Done after OnPress is sent: with no press handler, the object that takes the click counts as
  // pressed.
  if (!event.Pressed) event.Pressed = clickable;
  FindDragged();
}

void Gesture::Release(PointerButton button) {
  if (!isDown || button != event.Button) return;
  Look();
  isDown = false;
  Pointer::Send(event.Pressed, &PressHandler::OnRelease, event);
  // Asked after OnRelease, whose handler may have hidden or destroyed the object. The click also
  // needs the pointer to be over the same click handler as at the press.
  const bool isStillThere = clickable && clickable->IsActiveInTree();
  if (isStillThere && event.MayClick && Pointer::FindUp<ClickHandler>(Top()) == clickable)
    Pointer::Send(clickable, &ClickHandler::OnClick, event);
  if (event.Dragging) Pointer::Send(dragged, &DragHandler::OnDragEnd, event);
  event.Dragging = false;
  event.Pressed = pressedOn = clickable = dragged = nullptr;
  // A lifted finger is nowhere, so hovering ends; other devices stay where they are.
  if (device == Device::Finger) Leave();
}

void Gesture::Turn(Vector2 wheel) {
  Look();
  event.Wheel = wheel;
  Pointer::SendUp(Top(), &WheelHandler::OnWheel, event);
  event.Wheel = {};
}

void Gesture::Leave() {
  isPresent = false;
  FindHovered();
}
}  // namespace Engine
