/*
 * Moves a handle along a window with the finger and keeps its place as a share from 0 to 1. Press,
 * drag and release go through Follow, which also locks out positions set from outside; the release
 * unlocks them and then tells the final share. A marker stays behind at the handle's old place
 * meanwhile.
 */
#include "app/ui/lists/scrollbars/ReleaseScrollbar.h"

#include "engine/scene/ComponentTable.h"

namespace Corvid {
COMPONENT(ReleaseScrollbar, FIELD(direction), FIELD(dragWindow), FIELD(dragHandle), FIELD(dragMarker),
          FIELD(minDragIndicatorSize), FIELD(dragIndicatorScale), FIELD(normalizedPosition))

void ReleaseScrollbar::OnCreated() {
  RefreshDragHandleSize();
  SetMarkerVisible(false);
}

void ReleaseScrollbar::OnDisabled() {
  // A drag cut off here gets no release, and the flag would go on blocking SetNormalizedPosition.
  dragging = false;
  SetMarkerVisible(false);
}

void ReleaseScrollbar::SetDragHandleSize(double share) {
  dragIndicatorScale = std::clamp(share, 0., 1.);
  dragHandle.Show(dragIndicatorScale < 1);  // where all is seen, the handle has nowhere to go
  RefreshDragHandleSize();
}

void ReleaseScrollbar::SetNormalizedPosition(double position) {
  if (!dragging) PositionHandle(position);
}

double ReleaseScrollbar::GetWay() const {
  // The handle's centre can travel only the window's length less its own.
  return Along(dragWindow->GetSize() - dragHandle->GetSize(), GetDragAxis());
}

void ReleaseScrollbar::RefreshDragHandleSize() {
  const double length =
      std::max(Along(dragWindow->GetSize(), GetDragAxis()) * dragIndicatorScale, minDragIndicatorSize);
  direction == Direction::Vertical ? dragHandle->SetHeight(length) : dragHandle->SetWidth(length);
  // A new length changes the way, so the same share now means another place.
  PositionHandle(normalizedPosition);
}

void ReleaseScrollbar::PositionHandle(double position) {
  normalizedPosition = std::clamp(position, 0., 1.);
  Vector2 place = dragHandle->GetPosition();
  // The place is measured from the window's centre: on a way of 200, 0.75 lies at 50 and 0 at
  // -100.
  Along(place, GetDragAxis()) = GetWay() * (normalizedPosition - 0.5);
  dragHandle->SetPosition(place);
}

void ReleaseScrollbar::Follow(const PointerEvent& event) {
  dragging = true;
  const Vector2 fromCentre =
      dragWindow->FromScreen(event.Position, event.PressCamera) - dragWindow->GetLocal().Center();
  // The reverse of PositionHandle's sum. A handle that fills the window has no way to divide by,
  // and stays.
  if (GetWay() > 0) PositionHandle(0.5 + Along(fromCentre, GetDragAxis()) / GetWay());
}

void ReleaseScrollbar::OnPress(PointerEvent& event) {
  // Comes before Follow, as the marker copies the handle's place before it jumps to the finger.
  SetMarkerVisible(true);
  Follow(event);
}

void ReleaseScrollbar::OnDragReady(PointerEvent& event) {
  event.UseThreshold = false;
  Follow(event);
}

void ReleaseScrollbar::OnRelease(PointerEvent& event) {
  SetMarkerVisible(false);
  Follow(event);
  // Cleared before the event, so that a listener can put the handle on an exact place, as the
  // adaptive notched bar does.
  dragging = false;
  OnValueChanged.Raise(normalizedPosition);
}

void ReleaseScrollbar::SetMarkerVisible(bool visible) {
  dragMarker.Show(visible);
  if (!dragMarker || !visible) return;
  dragMarker->SetSize(dragHandle->GetSize());
  dragMarker->SetPosition(dragHandle->GetPosition());
}
}  // namespace Corvid
