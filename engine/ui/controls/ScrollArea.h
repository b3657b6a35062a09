// ScrollArea: shows a part of something larger, which follows the finger.
#pragma once
#include "engine/base/Event.h"
#include "engine/ui/controls/Slide.h"
#include "engine/ui/input/PointerEvent.h"
#include "engine/ui/layout/Rectangle.h"

namespace Engine {
class Scrollbar;

// A disabled area is locked.
// A drag across the way that the area scrolls goes to whoever takes drags above it.
class ScrollArea : public Component, public DragHandler, public WheelHandler {
 public:
  Ref<Rectangle> Content;
  Ref<Rectangle> Viewport;  // its own rectangle, if unset
  bool Horizontal = false, Vertical = true;
  bool Inertia = true;
  ScrollEdges Edges = ScrollEdges::Elastic;
  Ref<Scrollbar> HorizontalBar, VerticalBar;

  // 1 is the right and the upper end. The place is beyond 0 and 1 while the area is over-pulled. Content that
  // fits reads 1, and 0 while it is pulled to the right or upward. A place that is set while the area is
  // hidden counts when it is shown.
  Vector2 GetAt() const;
  void SetAt(Vector2 value);
  // The velocity in units a second.
  Vector2 GetVelocity() const { return {slides[0].GetVelocity(), slides[1].GetVelocity()}; }
  void SetVelocity(Vector2 value);
  void Halt();
  bool IsDragging() const { return isDragging; }

  // Raised once in each frame in which the place, or the size of the content or of the viewport, has changed.
  Event<Vector2> Scrolled;

  void OnDragReady(PointerEvent& event) override;
  void OnDragBegin(PointerEvent& event) override;
  void OnDragMove(PointerEvent& event) override;
  void OnDragEnd(PointerEvent& event) override;
  void OnWheel(PointerEvent& event) override;

 private:
  friend class ScrollAreas;
  struct Sight {  // what listeners have last heard of
    Vector2 Position, Content, View;
    bool operator==(const Sight&) const = default;
  };

  void Enlist() override;
  bool IsWhole() const { return Content && Viewport; }
  bool Scrolls(Axis axis) const { return axis == Axis::X ? Horizontal : Vertical; }
  Slide::Track TrackOf(Axis axis) const;
  double PlaceOf(Axis axis) const;
  void Place(Axis axis, const Slide::Track& track);
  void TakePlace(Axis axis);
  void Step(double seconds);
  void Rest();
  void Follow(Axis axis, const Ref<Scrollbar>& bar);
  void TellScrolled();
  Ref<SceneObject> FindOuter() const;

  Slide slides[2];
  double shown[2] = {};                // where it has put the content
  std::optional<double> barValues[2];  // what it has told the scrollbars
  std::optional<Vector2> awaited;      // its place, set while it was hidden
  std::optional<Sight> told;
  Vector2 finger;          // in the viewport
  Axis dragged = Axis::Y;  // as the drag began
  Ref<SceneObject> outer;
  bool isDragging = false, isHeld = false;
};
}  // namespace Engine
