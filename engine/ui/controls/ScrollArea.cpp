/*
 * Moves Content behind Viewport by finger, wheel, scrollbar or code. Each axis has a slide that
 * holds the exact place, while the content gets it rounded to pixels. Input handlers pull the
 * slides or give them a goal, and Step, called once a frame through ScrollAreas, advances them,
 * places the content, matches the scrollbars and last tells the listeners. Before a slide is
 * moved, TakePlace has to adopt any place that others gave the content, and the track is measured
 * anew, since sizes may change.
 */
#include "engine/ui/controls/ScrollArea.h"

#include "engine/scene/ComponentTable.h"
#include "engine/scene/Loop.h"
#include "engine/scene/Roster.h"
#include "engine/ui/Screen.h"
#include "engine/ui/controls/Scrollbar.h"
#include "engine/ui/input/Pointer.h"
#include "engine/ui/input/TouchArea.h"

namespace Engine {
COMPONENT(ScrollArea, FIELD(Content, "content"), FIELD(Viewport, "viewport"), FIELD(Horizontal, "horizontal"),
          FIELD(Vertical, "vertical"), FIELD(Inertia, "inertia"), FIELD(Edges, "edges"),
          FIELD(HorizontalBar, "horizontalBar"), FIELD(VerticalBar, "verticalBar"),
          FIELD(Scrolled, "scrolled"), FIELD(awaited), DerivedItem<Self, &Self::GetAt, &Self::SetAt, "At">,
          METHOD(Halt))

static constexpr double WHEEL_STEP = 80;
static constexpr Axis AXES[] = {Axis::X, Axis::Y};

class ScrollAreas {
 public:
  static void Add(ScrollArea& area) { areas.Add(area); }
  static void Step() {
    const double now = RealTime(), seconds = std::max(0., now - std::exchange(lastTime, now));
    areas.Each([seconds](ScrollArea& area) {
      // A locked area is put to rest but still stepped while its object is in the tree, so its
      // scrollbars and listeners keep up.
      if (!area.IsActive()) area.Rest();
      if (area.GetObject()->IsActiveInTree() && area.IsWhole()) area.Guard([&] { area.Step(seconds); });
    });
  }

 private:
  static inline Roster<ScrollArea> areas;
  static inline double lastTime = 0;
};
static const bool scrollAreaJoined = Loop::Join(Loop::Stage::Animators, ScrollAreas::Step);

void ScrollArea::Enlist() {
  ScrollAreas::Add(*this);
  if (!Viewport) Viewport = Rectangle::Of(*GetObject());
  if (Viewport) TouchArea::Cover(*Viewport->GetObject());  // the finger may come down between the rows
}

double ScrollArea::PlaceOf(Axis axis) const {
  return Along(Content->GetPosition(), axis);
}

// Content that is smaller than its window stays where its pivot puts it.
Slide::Track ScrollArea::TrackOf(Axis axis) const {
  const Box seen = Viewport->GetLocal();
  const auto corners = Content->GetCorners();
  const Placement& placement = Viewport->GetObject()->GetPlacement();
  const double length = Along(seen.Size(), axis);
  double low = Along(placement.ToLocal(corners[0]).Flat(), axis) - Along(seen.Corner(), axis);
  double high = Along(placement.ToLocal(corners[2]).Flat(), axis) - Along(seen.Corner(), axis);
  // Content of 60 in a window of 100 leaves 40 spare. With a pivot of 0.5 both edges move out by
  // 20, so the content counts as filling the window and has nowhere to go.
  const double spare = std::max(0., length - (high - low)), pivot = Along(Content->GetPivot(), axis);
  low -= spare * pivot;
  high += spare * (1 - pivot);

  // With a window of 100 and content from -50 to 250 at place 0, Low is -150 and High is 50: 200
  // units of way, as much as is hidden.
  const double place = PlaceOf(axis);
  Slide::Track track{.Low = place + length - high, .High = place - low};
  track.High = std::max(track.High, track.Low);
  // Pixels count from the place where the left or the upper edges meet, so rounding leaves the
  // content's beginning exactly on the window's edge.
  track.Start = axis == Axis::X ? track.High : track.Low;
  track.Room = std::max(1., length);
  track.Pixel = 1 / Screen::GetPixelsPerUnit();
  track.Edges = Edges;
  track.Inertia = Inertia;
  return track;
}

void ScrollArea::Place(Axis axis, const Slide::Track& track) {
  const double place = slides[int(axis)].GetShown(track);
  Vector2 position = Content->GetPosition();
  if (Along(position, axis) != place) {
    Along(position, axis) = place;
    Content->SetPosition(position);
  }
  shown[int(axis)] = PlaceOf(axis);
}

// Others may have moved the content, for example a list that reuses its rows, even under the finger.
void ScrollArea::TakePlace(Axis axis) {
  const double place = PlaceOf(axis);
  // Only a place that differs is taken over. Taking it each time would swap the slide's exact
  // place for the rounded one, and a movement of 0.3 pixels a frame would never add up.
  if (place != std::exchange(shown[int(axis)], place)) slides[int(axis)].Put(place);
}

Vector2 ScrollArea::GetAt() const {
  static constexpr double NEARLY = 1e-6;
  Vector2 at = awaited.value_or(Vector2{1, 1});
  if (awaited || !IsWhole()) return at;
  for (const Axis axis : AXES) {
    const Slide::Track track = TrackOf(axis);
    const double beyond = track.High - PlaceOf(axis), length = track.High - track.Low;
    Along(at, axis) = length > NEARLY ? beyond / length : beyond >= -NEARLY ? 1 : 0;
  }
  return at;
}

void ScrollArea::SetAt(Vector2 value) {
  awaited = value;
  if (!IsWhole() || !GetObject()->IsActiveInTree()) return;
  awaited.reset();
  for (const Axis axis : AXES) {
    const Slide::Track track = TrackOf(axis);
    if (track.High == track.Low) continue;
    TakePlace(axis);
    slides[int(axis)].Put(Mix(track.High, track.Low, Along(value, axis)));
    Place(axis, track);
  }
}

void ScrollArea::SetVelocity(Vector2 value) {
  for (const Axis axis : AXES) {
    // Halt goes first, as it clears the velocity too, and because a goal left by the wheel would
    // keep Step from running on with the new speed.
    slides[int(axis)].Halt();
    slides[int(axis)].SetVelocity(Along(value, axis));
  }
}

void ScrollArea::Halt() {
  SetVelocity({});
}

// An area that is locked or hidden in mid-drag doesn't hear of the drag's end.
void ScrollArea::Rest() {
  isDragging = isHeld = false;
  Halt();
}

void ScrollArea::Step(double seconds) {
  if (awaited) SetAt(*awaited);
  // OnDragEnd lets go only after a drag of its own, so the hold of a mere press ends here.
  if (!Pointer::IsDown()) isHeld = false;
  for (const Axis axis : AXES) {
    Slide& slide = slides[int(axis)];
    TakePlace(axis);
    if (!Scrolls(axis)) continue;
    const Slide::Track track = TrackOf(axis);
    // A list that became shorter is seen at once, wherever the longer one had been scrolled to.
    const bool isShorter = told && Along(Content->GetSize(), axis) < Along(told->Content, axis);
    if (isShorter && !isDragging && Edges != ScrollEdges::Free) slide.Put(track.Clamp(slide.GetAt()));
    slide.Step(seconds, track, isDragging || isHeld);
    Place(axis, track);
  }
  // The bars come before the listeners, so that a scrollbar's move is told in the same frame.
  Follow(Axis::X, HorizontalBar);
  Follow(Axis::Y, VerticalBar);
  TellScrolled();
}

// A scrollbar whose value isn't what it was told has been moved.
void ScrollArea::Follow(Axis axis, const Ref<Scrollbar>& bar) {
  if (!bar) return;
  auto& value = barValues[int(axis)];
  Vector2 at = GetAt();
  if (value && IsEnabled() && bar->GetValue() != *value) {
    // Otherwise a throw or a glide would carry the content on from where the bar has put it.
    Halt();
    Along(at, axis) = bar->GetValue();
    SetAt(at);
  }
  const double content = Along(Content->GetSize(), axis), room = Along(Viewport->GetSize(), axis);
  bar->SetHandleSize(content > room ? room / content : 1);
  bar->SetValue(std::clamp(Along(GetAt(), axis), 0., 1.));
  // Read back, since the bar may round or clamp what it is given, and the difference would pass
  // for a move of the bar.
  value = bar->GetValue();
}

void ScrollArea::TellScrolled() {
  const Sight now{Content->GetPosition(), Content->GetSize(), Viewport->GetSize()};
  if (told == now) return;
  const bool isFirst = !told;
  told = now;
  if (!isFirst) Scrolled.Raise(GetAt());
}

// ---- The finger

Ref<SceneObject> ScrollArea::FindOuter() const {
  return Pointer::FindUp<DragHandler>(GetObject()->GetParent());
}

// A touch that stops a flying list means nothing else, so it doesn't click.
void ScrollArea::OnDragReady(PointerEvent& event) {
  // This has to be asked before Halt, which sets the velocity to 0.
  if (std::ranges::any_of(slides, &Slide::IsFlying)) event.MayClick = false;
  Halt();
  isHeld = true;
  Pointer::Send(FindOuter(), &DragHandler::OnDragReady, event);
}

void ScrollArea::OnDragBegin(PointerEvent& event) {
  const Vector2 way = event.Position - event.PressPosition;
  dragged = std::abs(way.X) > std::abs(way.Y) ? Axis::X : Axis::Y;
  outer = Scrolls(dragged) ? nullptr : FindOuter();
  if (Pointer::Send(outer, &DragHandler::OnDragBegin, event)) return;
  if (!IsWhole() || event.Button != PointerButton::Left) return;
  isDragging = true;
  finger = Viewport->FromScreen(event.Position, event.PressCamera);
}

void ScrollArea::OnDragMove(PointerEvent& event) {
  if (Pointer::Send(outer, &DragHandler::OnDragMove, event)) return;
  if (!isDragging || !IsWhole()) return;
  const Vector2 last = std::exchange(finger, Viewport->FromScreen(event.Position, event.PressCamera));
  for (const Axis axis : AXES) {
    // When nobody above took a drag across the way, the axis that does scroll still follows the
    // finger.
    if (!Scrolls(axis) || (Scrolls(dragged) && axis != dragged)) continue;  // never aslant
    TakePlace(axis);
    const Slide::Track track = TrackOf(axis);
    slides[int(axis)].Pull(Along(finger - last, axis), track);
    Place(axis, track);
  }
}

void ScrollArea::OnDragEnd(PointerEvent& event) {
  if (Pointer::Send(std::exchange(outer, nullptr), &DragHandler::OnDragEnd, event)) return;
  // Rest may have ended the drag already, and then nothing is thrown.
  if (!std::exchange(isDragging, false)) return;
  isHeld = false;
  for (const Axis axis : AXES)
    if (Scrolls(axis)) slides[int(axis)].LetGo();
}

void ScrollArea::OnWheel(PointerEvent& event) {
  if (!IsWhole()) return;
  const Ref<SceneObject> above = Pointer::FindUp<WheelHandler>(GetObject()->GetParent());
  Vector2 steps = event.Wheel;
  if (!above && !Vertical && steps.X == 0) std::swap(steps.X, steps.Y);
  bool moves = false;
  for (const Axis axis : AXES) {
    if (!Scrolls(axis) || Along(steps, axis) == 0) continue;
    TakePlace(axis);
    Slide& slide = slides[int(axis)];
    const Slide::Track track = TrackOf(axis);
    // Counted from the goal, not from the place, so quick steps add up: two steps of -1 from 0
    // lead to 160, even if the first glide is still under way.
    const double goal = track.Clamp(slide.GetGoal() - Along(steps, axis) * WHEEL_STEP);
    if (goal == slide.GetGoal()) continue;
    slide.GlideTo(goal);
    moves = true;
  }
  // At its end the area passes the wheel on to whoever scrolls above it.
  if (!moves) Pointer::Send(above, &WheelHandler::OnWheel, event);
}
}  // namespace Engine
