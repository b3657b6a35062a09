/*
 * Turns the moves, buttons and wheel of one pointer into calls to the handlers of scene objects.
 * Move looks up what lies under the pointer, and Look repeats that when the scene has changed, so
 * it runs before a press, a release or a wheel is acted on. Press decides whether the tap counts
 * and notes who is pressed, clicked and dragged; Drag and Release work with these. lastTap
 * outlives the gesture: Heeds compares the next press with it, and refuses hasty taps where
 * something else has come up since.
 */
#include "engine/ui/input/Gesture.h"

#include "engine/base/Changes.h"
#include "engine/draw/space/Camera.h"
#include "engine/ui/Canvas.h"
#include "engine/ui/Layers.h"
#include "engine/ui/Screen.h"
#include "engine/ui/Visual.h"
#include "engine/ui/input/Fixture.h"
#include "engine/ui/input/Selection.h"
#include "engine/ui/input/TouchRay.h"
#include "engine/ui/input/Veil.h"
#include "engine/ui/layout/Rectangle.h"

namespace Engine {
namespace {
struct Touched {
  Ref<SceneObject> Object;
  Ref<Camera> Through;
};

// Finds what lies under a pixel, on canvases and in space, the uppermost first.
std::vector<Touched> TouchedAt(Vector2 pixel) {
  std::vector<Touched> all;
  for (const Ref<SceneObject>& object : ObjectsOf(VisualsAt(pixel)))
    all.push_back({object, Canvas::Of(*object)->GetCamera()});
  for (const Ref<TouchRay>& ray : TouchRay::GetAll()) {
    const Ref<Camera> camera = ray->GetCamera();
    // Goes before the first entry whose camera has a lower order, hence after those of the same
    // order: with orders 5, 3 and 1, what a ray of order 3 finds lands between 3 and 1.
    auto below = std::ranges::find_if(
        all, [&](const Touched& each) { return each.Through->GetOrder() < camera->GetOrder(); });
    // The iterator is renewed from each insertion, which may move the vector's memory, and
    // stepping past the new entry keeps the ray's own order.
    for (const Ref<SceneObject>& object : ray->Find(pixel)) below = all.insert(below, {object, camera}) + 1;
  }
  return all;
}
}  // namespace

std::vector<Ref<SceneObject>> ObjectsAt(Vector2 pixel) {
  std::vector<Ref<SceneObject>> objects;
  for (const Touched& each : TouchedAt(pixel)) objects.push_back(each.Object);
  return objects;
}

// Say something else came up at 10.5 after a tap at 10.0. A try at 10.6 is refused, and so is one
// at 10.9, only 0.3 s later. One at 11.25 is heeded: more than 1.2 s have passed since the tap
// that counted, and more than 0.7 s since the screen came. So even steady tapping gets through in
// the end.
bool Gesture::Heeds(Vector2 at) const {
  static constexpr double PAUSE = 0.4, LONGEST = 1.2, TIME_TO_SEE_A_SCREEN = 0.7;
  const double now = RealTime();
  if (now < restsUntil) return false;
  if (!IsAtLastTap(at) || IsTappedStillThere()) return true;
  const bool hasPaused = now >= lastTap.LastTry + PAUSE || now >= lastTap.Time + LONGEST;
  return hasPaused && now >= std::max(restsUntil + PAUSE, lastTap.ScreenCameAt + TIME_TO_SEE_A_SCREEN);
}

bool Gesture::IsAtLastTap(Vector2 place) const {
  return (place - lastTap.Place).Length() < 2 * Pointer::GetDragThreshold();
}

static Vector2 MiddleOf(const SceneObject& object) {
  const Ref<Rectangle> rectangle = object.Get<Rectangle>();
  // Without a rectangle the middle is the same at press and release, so IsOnClickable sees no
  // shift.
  return rectangle ? rectangle->GetOnScreen().Center() : Vector2();
}

// Things may move away from under a resting finger, as when the field that it has left says what is wrong
// there. The click is for what was pressed all the same, unless that is covered by now.
bool Gesture::IsOnClickable() const {
  if (!IsAsPressed()) return false;
  if (Pointer::FindUp<ClickHandler>(Top()) == clickable) return true;
  if ((event.Position - event.PressPosition).Length() >= Pointer::GetDragThreshold()) return false;
  // Looks where the pressed spot is now: pressed at (100, 200) on an object whose middle has since
  // gone from (110, 200) to (110, 260), it looks at (100, 260). Only the uppermost object there
  // counts.
  const std::vector<Touched> there = TouchedAt(event.Position + MiddleOf(*clickable) - clickableMiddle);
  return !there.empty() && Pointer::FindUp<ClickHandler>(there.front().Object) == clickable;
}

bool Gesture::IsAsPressed() const {
  return clickable && clickable->IsActiveInTree() && clickable->GetPurpose() == purpose;
}

// A list that was filled anew under the finger may show the item that was pressed in another row.
Ref<SceneObject> Gesture::FindInOtherRow() const {
  // Only for an item within something that can be dragged, and only once the pressed object is
  // hidden or has another purpose.
  if (!clickable || !isOnItem || !dragged || IsAsPressed()) return nullptr;
  for (const Ref<ClickHandler>& each : dragged->GetAllBelow<ClickHandler>()) {
    const Ref<SceneObject> object = each.As<Component>()->GetObject();
    if (object->GetPurpose() == purpose && object->GetName() == clickable->GetName()) return object;
  }
  return nullptr;
}

static bool IsFixture(const Ref<SceneObject>& object) {
  return object && object->Get<Fixture>();
}

Ref<SceneObject> Gesture::FindWhereTapped() const {
  const std::vector<Touched> there = TouchedAt(lastTap.Place);
  return Pointer::FindUp<ClickHandler>(there.empty() ? nullptr : there.front().Object);
}

bool Gesture::IsTappedStillThere() const {
  const Ref<SceneObject> now = FindWhereTapped();
  // A fixture counts as the same thing even if another screen brought an object of its own for it.
  return now == lastTap.On || (lastTap.IsOnFixture && IsFixture(now));
}

// Called at both ends of a tap, since a finger may rest between them.
void Gesture::NoteTap(double time) {
  // Refused tries move only LastTry, so they prolong the short pause but not the long one. The max
  // is needed as a release is dated back: pressed at 10.0 and released at 10.05 would give 9.95.
  if (counts) lastTap.Time = std::max(lastTap.Time, time);
  if (IsAtLastTap(event.PressPosition)) lastTap.LastTry = std::max(lastTap.LastTry, time);
}

// Whoever may tap anywhere has nothing to choose, as while a pack opens.
static bool TakesTapsAnywhere(const SceneObject& object) {
  const Ref<Rectangle> rectangle = object.Get<Rectangle>();
  return rectangle && rectangle->GetOnScreen().Size().Y >= Screen::GetPixels().Y;
}

// What another screen brings may come up there at any time after the tap.
void Gesture::NoteScreen() {
  const Ref<SceneObject> now = FindWhereTapped();
  // Each canvas is noted once, so the time to see a screen runs from when it first came up there,
  // and isn't started anew by later searches.
  if (!now || TakesTapsAnywhere(*now) || std::ranges::count(lastTap.Canvases, Canvas::Of(*now)) > 0) return;
  lastTap.Canvases.push_back(Canvas::Of(*now));
  lastTap.ScreenCameAt = RealTime();
}

void Gesture::FindHits() {
  const std::vector<Touched> touched = TouchedAt(event.Position);
  event.Hits.clear();
  for (const Touched& each : touched) event.Hits.push_back(each.Object);
  topCamera = touched.empty() ? nullptr : touched.front().Through;
  seenChanges = changeCount;
  NoteScreen();
}

void Gesture::FindHovered() {
  const Ref<SceneObject> now = isPresent ? Pointer::FindUp<HoverHandler>(Top()) : nullptr;
  if (now == hovered) return;
  // Exchanged before the calls, so that a handler that leads back here finds the new state.
  const Ref<SceneObject> last = std::exchange(hovered, now);
  Pointer::Send(last, &HoverHandler::OnLeave, event);
  Pointer::Send(now, &HoverHandler::OnEnter, event);
}

// In each frame until the drag begins this asks anew who takes it: a handler may be added in mid-press.
void Gesture::FindDragged() {
  if (event.Dragging || !pressedOn) return;
  const Ref<SceneObject> now = Pointer::FindUp<DragHandler>(pressedOn);
  // A handler thus hears OnDragReady once, not in each frame.
  if (now == dragged) return;
  dragged = now;
  Pointer::Send(now, &DragHandler::OnDragReady, event);
}

void Gesture::Look() {
  if (lastTap.On && (!lastTap.On->IsActiveInTree() || lastTap.On->GetPurpose() != lastTap.Purpose))
    lastTap.On = nullptr;  // a row may come back as another
  // Has to come before the next line, which would forget a pressed row that is hidden by now.
  if (const Ref<SceneObject> moved = FindInOtherRow()) clickable = moved;
  if (clickable && !clickable->IsActiveInTree()) clickable = nullptr;
  if (seenChanges != changeCount) FindHits();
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
    if (!dragged || (event.UseThreshold && way < Pointer::GetDragThreshold())) return;
    event.Dragging = true;
    // A drag is no tap, so what was noted at its press is dropped.
    lastTap = {};
    Pointer::Send(dragged, &DragHandler::OnDragBegin, event);
    // An object that takes both clicks and drags stays clickable, which is why its OnClick has to
    // look at event.Dragging.
    if (clickable != dragged) clickable = nullptr;
    // What was pressed is let go now, unless it is what is dragged; that hears OnRelease at the
    // end.
    if (event.Pressed != dragged) {
      Pointer::Send(event.Pressed, &PressHandler::OnRelease, event);
      event.Pressed = nullptr;
    }
  }
  Pointer::Send(dragged, &DragHandler::OnDragMove, event);
}

void Gesture::LiftVeils() {
  for (const Ref<SceneObject>& veil : std::exchange(veils, {}))
    Pointer::Send(veil, &ClickHandler::OnClick, event);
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
  // Must be asked before lastTap is replaced below. A refused press has no pressedOn, so nothing
  // is clicked or dragged by it.
  counts = Heeds(event.Position);
  pressedOn = counts ? Top() : nullptr;
  // Noted now but lifted on release, so veils that appear in between stay.
  if (counts && !(pressedOn && pressedOn->Get<Veil>())) veils = Veil::GetShown();
  dragged = nullptr;
  clickable = Pointer::FindUp<ClickHandler>(pressedOn);
  if (clickable) clickableMiddle = MiddleOf(*clickable);
  purpose = clickable ? clickable->GetPurpose() : 0;
  isOnItem = clickable && clickable->HasItem();
  event.Pressed = Pointer::FindUp<PressHandler>(pressedOn);
  event.PressCamera = topCamera;
  const bool isOnNothing = !clickable && IsAtLastTap(event.Position);  // as while one screen follows another
  // A tap on nothing at the same place keeps the earlier tap, so the pause still refers to what
  // was tapped then.
  if (counts && !isOnNothing) {
    lastTap = {clickable, purpose, IsFixture(clickable), event.Position};
    // Canvases further below are noted too. If the upper one closes, what appears from under it
    // isn't taken for a new screen.
    for (const Ref<SceneObject>& hit : event.Hits)
      if (const auto each = Pointer::FindUp<ClickHandler>(hit)) lastTap.Canvases.push_back(Canvas::Of(*each));
  }
  NoteTap(RealTime());
  if (!counts) return;

  if (Pointer::FindUp<SelectHandler>(pressedOn) != Selection::Get()) Selection::Clear();
  Pointer::Send(event.Pressed, &PressHandler::OnPress, event);
  // Set before FindDragged, because TextInput::OnDragReady compares it with its own object to tell
  // whether a button in the field was pressed.
  if (!event.Pressed) event.Pressed = clickable;
  FindDragged();
}

void Gesture::Release(PointerButton button) {
  if (!isDown || button != event.Button) return;
  // Runs while isDown still holds, so that the clickable and the drag handler are brought up to
  // date before they are used.
  Look();
  isDown = false;
  // After a long press, the pause counts from so many seconds before the finger was lifted.
  static constexpr double USUAL_TAP = 0.1;
  if (!event.Dragging) NoteTap(RealTime() - USUAL_TAP);
  Pointer::Send(event.Pressed, &PressHandler::OnRelease, event);
  if (event.MayClick && IsOnClickable()) Pointer::Send(clickable, &ClickHandler::OnClick, event);
  if (event.Dragging) Pointer::Send(dragged, &DragHandler::OnDragEnd, event);
  event.Dragging = false;
  event.Pressed = pressedOn = clickable = dragged = nullptr;
  LiftVeils();
  // A lifted finger hovers over nothing, while a mouse is still there.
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
