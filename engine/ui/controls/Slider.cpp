/*
 * Keeps a value between two ends and shows it by the anchors of a handle and a fill. Values go
 * through SetValue, which rounds, clamps, shows and then raises Changed. The finger comes in from
 * the other side: ShareAt turns its place on the track into a share, and SetShare turns that into
 * a value.
 */
#include "engine/ui/controls/Slider.h"

#include "engine/scene/ComponentTable.h"
#include "engine/ui/controls/Scrollbar.h"

namespace Engine {
COMPONENT(Slider, STATE(value, SetValue), FIELD(least), FIELD(most), FIELD(Whole, "whole"), FIELD(Way, "way"),
          FIELD(Handle, "handle"), FIELD(Fill, "fill"), STATE(handleSize, SetHandleSize),
          FIELD(Changed, "changed"), METHOD(SetValue), BASE(Control))
COMPONENT(Scrollbar, BASE(Slider))

void Slider::Enlist() {
  Control::Enlist();
  ShowValue();
}

void Slider::SetValue(double to) {
  to = std::clamp(Whole ? std::round(to) : to, least, std::max(least, most));
  if (value == to) return;
  value = to;
  ShowValue();
  Changed.Raise(value);
}

void Slider::SetEnds(double lowest, double highest) {
  least = lowest;
  most = highest;
  SetValue(value);
  // SetValue shows nothing when the value stays, yet its share may change: 5 is half of 0 to 10,
  // but a quarter of 0 to 20.
  ShowValue();
}

void Slider::SetHandleSize(double share) {
  share = std::clamp(share, 0., 1.);
  if (handleSize == share) return;
  handleSize = share;
  ShowValue();
}

double Slider::GetShare() const {
  return most > least ? (value - least) / (most - least) : 0;
}

void Slider::SetShare(double share) {
  SetValue(Mix(least, most, std::clamp(share, 0., 1.)));
}

static void Span(const Ref<Rectangle>& part, Axis axis, double from, double to) {
  if (!part) return;
  Vector2 least = part->GetAnchorMin(), most = part->GetAnchorMax();
  Along(least, axis) = from;
  Along(most, axis) = to;
  part->SetAnchorMin(least);
  part->SetAnchorMax(most);
}

void Slider::ShowValue() {
  const bool isTurned = Way == SliderWay::Left || Way == SliderWay::Down;
  // The handle's size is taken off its way: at share 0.5 and size 0.2 it spans 0.4 to 0.6.
  const double share = isTurned ? 1 - GetShare() : GetShare(), from = share * (1 - handleSize);
  Span(Handle, AxisOf(), from, from + handleSize);
  Span(Fill, AxisOf(), isTurned ? share : 0, isTurned ? 1 : share);
}

// Answers how far along the track the finger is, from the track's beginning.
double Slider::ShareAt(const PointerEvent& event) const {
  const Ref<SceneObject> track = Handle ? Handle->GetObject()->GetParent() : GetObject();
  const Rectangle& rectangle = *Rectangle::Of(*track);
  const Box area = rectangle.GetLocal();
  const double length = Along(area.Size(), AxisOf());
  if (length <= 0) return 0;
  const Vector2 at = rectangle.FromScreen(event.Position, event.PressCamera) - area.Corner();
  const double share = Along(at, AxisOf()) / length;
  return Way == SliderWay::Left || Way == SliderWay::Down ? 1 - share : share;
}

void Slider::OnPress(PointerEvent& event) {
  Control::OnPress(event);
  if (!IsUsable()) return;
  const bool isOnHandle = Handle && Handle->Contains(event.Position, event.PressCamera);
  // A handle that is taken off its middle keeps that distance, so it doesn't jump under the
  // finger.
  grip = isOnHandle ? ShareAt(event) - (GetShare() * (1 - handleSize) + handleSize / 2) : 0;
  if (!isOnHandle) OnDragMove(event);
}

void Slider::OnDragReady(PointerEvent& event) {
  event.UseThreshold = false;
}

void Slider::OnDragMove(PointerEvent& event) {
  // A handle as long as the track has no way to go, and would lead to a division by 0 below.
  if (!IsUsable() || event.Button != PointerButton::Left || handleSize >= 1) return;
  // Undoes the sum in ShowValue: a finger at 0.6 with grip 0 and size 0.2 gives (0.6 - 0.1) / 0.8
  // = 0.625.
  SetShare((ShareAt(event) - grip - handleSize / 2) / (1 - handleSize));
}
}  // namespace Engine
