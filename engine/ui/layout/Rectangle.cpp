/*
 * Computes where interface nodes lie and hands the result to their placements. Setting anchors,
 * pivot or extra size asks Space for a layout when the value differs. Getters of settled values
 * run Settle first, which lets Space do the work or, for a rectangle it doesn't hold, settles the
 * parents and arranges alone. Needs come from the hint, the layout, the visuals or the rectangle
 * itself; Arrange or ArrangeAlone then fixes corner and size, and Place moves the node. An axis
 * marked IsOwn reports the values as set, another one derives them from corner and size.
 */
#include "engine/ui/layout/Rectangle.h"

#include "engine/base/Changes.h"
#include "engine/draw/Place.h"
#include "engine/draw/space/Camera.h"
#include "engine/scene/ComponentTable.h"
#include "engine/ui/Canvas.h"
#include "engine/ui/Screen.h"
#include "engine/ui/Targets.h"
#include "engine/ui/Visual.h"
#include "engine/ui/layout/FitContent.h"
#include "engine/ui/layout/KeepAspect.h"
#include "engine/ui/layout/Layout.h"
#include "engine/ui/layout/SizeHint.h"
#include "engine/ui/layout/Space.h"

namespace Engine {
namespace {
// Every object that comes to stand below a rectangle or holds a canvas gets a rectangle of its own.
void GiveRectangles(SceneObject& object) {
  const Ref<SceneObject> parent = object.GetParent();
  if (!Rectangle::Of(object) && ((parent && Rectangle::Of(*parent)) || object.Get<Canvas>()))
    object.Add<Rectangle>();  // which leads here again, and on
  else
    object.EachChild(GiveRectangles);
}
const bool rectangleJoined = (SceneObject::Joined = GiveRectangles, true);
}  // namespace

COMPONENT(Rectangle, PROPERTY(AnchorMin), PROPERTY(AnchorMax), PROPERTY(Pivot),
          PropertyItem<Self, &Self::GetOwnExtraSize, &Self::SetExtraSize, "ExtraSize">,
          PropertyItem<Self, &Self::GetOwnPosition, &Self::SetPosition, "Position">,
          DerivedItem<Self, &Self::GetOffsetMin, &Self::SetOffsetMin, "OffsetMin">,
          DerivedItem<Self, &Self::GetOffsetMax, &Self::SetOffsetMax, "OffsetMax">,
          DerivedItem<Self, &Self::GetSize, &Self::SetSize, "Size">,
          DerivedItem<Self, &Self::GetWidth, &Self::SetWidth, "Width">,
          DerivedItem<Self, &Self::GetHeight, &Self::SetHeight, "Height">)

Rectangle::~Rectangle() {
  // A rectangle that was never held has no node; otherwise the placement would keep pointing at a
  // destroyed guide.
  if (node) node->GetPlacement().SetGuide(nullptr);
}

void Rectangle::OnHeld() {
  node = &*GetObject();
  position = node->GetPlacement().PresentPosition().Flat();
  node->GetPlacement().SetGuide(this);
}

bool Rectangle::IsLaidOut() const {
  return Space::Has(*this);
}

// ---- What is set

void Rectangle::SetAnchorMin(Vector2 value) {
  if (anchorMin == value) return;
  anchorMin = value;
  Space::Ask();
}

void Rectangle::SetAnchorMax(Vector2 value) {
  if (anchorMax == value) return;
  anchorMax = value;
  Space::Ask();
}

void Rectangle::SetPivot(Vector2 value) {
  if (pivot == value) return;
  pivot = value;
  Space::Ask();
}

Vector2 Rectangle::GetPosition() const {
  SettleFirst();
  return GetPresentPosition();
}

Vector2 Rectangle::GetPresentPosition() const {
  const Vector2 present = corner + pivot * size - GetAnchor();
  return {lengths[0].IsOwn ? position.X : present.X, lengths[1].IsOwn ? position.Y : present.Y};
}

// No other rectangle depends on a position, so things may move in every frame without another layout.
void Rectangle::SetPosition(Vector2 value) {
  // Measured before position is overwritten, because an own axis reports position itself. Until
  // the layout is settled, storing the value is enough: ArrangeAlone reads it when its turn comes.
  const Vector2 way = value - GetPresentPosition();
  position = value;
  if (way == Vector2{} || !IsLaidOut() || !Space::IsSettled()) return;
  corner += way;
  Place();
}

Vector2 Rectangle::GetExtraSize() const {
  SettleFirst();
  const Vector2 present = size - GetSpan();
  return {lengths[0].IsOwn ? extraSize.X : present.X, lengths[1].IsOwn ? extraSize.Y : present.Y};
}

void Rectangle::SetExtraSize(Vector2 value) {
  if (extraSize == value) return;
  extraSize = value;
  Space::Ask();
}

Vector2 Rectangle::GetOffsetMin() const {
  return GetPosition() - GetExtraSize() * pivot;
}

void Rectangle::SetOffsetMin(Vector2 value) {
  const Vector2 way = value - GetOffsetMin();
  // The upper right corner has to stay: with a pivot of 0.5 and a way of 10 the size shrinks by 10
  // and the pivot moves by 5.
  SetExtraSize(GetExtraSize() - way);
  SetPosition(position + way * (Vector2{1, 1} - pivot));
}

Vector2 Rectangle::GetOffsetMax() const {
  return GetPosition() + GetExtraSize() * (Vector2{1, 1} - pivot);
}

void Rectangle::SetOffsetMax(Vector2 value) {
  const Vector2 way = value - GetOffsetMax();
  SetExtraSize(GetExtraSize() + way);
  SetPosition(position + way * pivot);
}

Vector2 Rectangle::GetSize() const {
  SettleFirst();
  return size;
}

void Rectangle::SetWidth(double value) {
  // Equal anchors span nothing whatever the parent's size is, so nothing needs settling. Otherwise
  // the span counts: a width of 300 between anchors 800 apart makes an extra width of -500.
  if (anchorMin.X != anchorMax.X) SettleFirst();
  SetExtraSize({value - GetSpan().X, extraSize.Y});
}

void Rectangle::SetHeight(double value) {
  if (anchorMin.Y != anchorMax.Y) SettleFirst();
  SetExtraSize({extraSize.X, value - GetSpan().Y});
}

void Rectangle::SetSize(Vector2 value) {
  SetWidth(value.X);
  SetHeight(value.Y);
}

// ---- Where it lies

Box Rectangle::GetLocal() const {
  SettleFirst();
  const Vector2 from = -pivot * size;
  return {from.X, from.Y, size.X, size.Y};
}

std::array<Vector3, 4> Rectangle::GetCorners() const {
  const Box local = GetLocal();
  const Transform& world = GetWorld();
  return {world.Outward({local.Left(), local.Bottom(), 0}), world.Outward({local.Left(), local.Top(), 0}),
          world.Outward({local.Right(), local.Top(), 0}), world.Outward({local.Right(), local.Bottom(), 0})};
}

Box Rectangle::GetOnScreen() const {
  Vector2 least{1e300, 1e300}, most{-1e300, -1e300};
  for (const Vector3& at : GetCorners()) {
    least = {std::min(least.X, at.X), std::min(least.Y, at.Y)};
    most = {std::max(most.X, at.X), std::max(most.Y, at.Y)};
  }
  const double scale = Screen::GetPixelsPerUnit();
  return Box::FromEdges(least.X * scale, least.Y * scale, most.X * scale, most.Y * scale);
}

// All canvases lie in the plane of the screen, but those drawn into a target. A rectangle that is turned out
// of the plane is touched where one sees it.
Vector2 Rectangle::FromScreen(Vector2 pixel, const Ref<Camera>& camera) const {
  SettleFirst();
  const Rectangle* canvas = camera ? Targets::FindCanvas(*this, *camera) : nullptr;
  if (!canvas) return FromSpace(pixel / Screen::GetPixelsPerUnit());
  const Vector2 at = Targets::ToCanvas(pixel, *canvas, *camera);
  return GetWorld().Inward(canvas->GetWorld().Outward({at.X, at.Y, 0})).Flat();
}

Vector2 Rectangle::FromSpace(Vector2 point) const {
  return Engine::Place::From(GetWorld()).Inward(point);
}

bool Rectangle::Contains(Vector2 pixel, const Ref<Camera>& camera) const {
  return GetLocal().Contains(FromScreen(pixel, camera));
}

// ---- The layout

void Rectangle::Settle() {
  Space::Settle();
  if (IsLaidOut()) return;
  // A rectangle that is hidden, in a template or made within a hook lies as if there were no layouts.
  const Ref<SceneObject> parent = node->GetParent();
  Rectangle* const above = parent ? Of(*parent) : nullptr;
  // SetAround reads the parent's size and pivot, so the parent has to settle first.
  if (above) above->Settle();
  FindParts();
  for (const Axis axis : {Axis::X, Axis::Y}) {
    // Forgets the pass of the last measuring, so that GetNeeds doesn't take old needs for current
    // ones.
    lengths[int(axis)].Measured = 0;
    SetAround(axis, above);
    ArrangeAlone(axis);
  }
  Place();
}

void Rectangle::OnPlaced() {
  // The way leads from where the layout had the node to where it was put. position has to follow
  // before corner, from which GetPresentPosition derives it on axes that aren't own.
  const Vector2 way = node->GetPlacement().PresentPosition().Flat() - around.Corner() - corner - pivot * size;
  position = GetPresentPosition() + way;
  corner += way;
}

void Rectangle::FindParts() {
  // The parts are gathered again only when the object's makeup number has changed. Disabled ones
  // are listed too, so whoever uses a part has to ask whether it is enabled.
  if (partsMakeup == node->GetMakeup()) return;
  partsMakeup = node->GetMakeup();
  parts = {};
  node->EachComponent([this](Component& component) {
    if (auto* part = dynamic_cast<Part*>(&component)) part->Join(parts);
  });
}

const Needs& Rectangle::GetNeeds(Axis axis) {
  Length& length = lengths[int(axis)];
  // Measures once in a pass for each axis. The mark is set before Measure runs, so a question that
  // comes back here gets the previous needs instead of going round forever.
  if (std::exchange(length.Measured, Space::GetPass()) != Space::GetPass()) length.Wanted = Measure(axis);
  return length.Wanted;
}

bool Rectangle::WasAsked() const {
  return lengths[0].Measured == Space::GetPass() || lengths[1].Measured == Space::GetPass();
}

Needs Rectangle::Measure(Axis axis) const {
  const SizeHint* hint = parts.Hint && parts.Hint->IsEnabled() ? parts.Hint : nullptr;
  if (!hint) return MeasureContent(axis);
  // Negative sizes in a hint count as not given.
  const auto told = [axis](Vector2 sizes) { return Along(sizes, axis) >= 0; };
  const bool isWhole = told(hint->GetMinimum()) && told(hint->GetPreferred());
  Needs needs = isWhole ? Needs() : MeasureContent(axis);
  if (told(hint->GetMinimum())) needs.Minimum = Along(hint->GetMinimum(), axis);
  // This also sets Flexible to 0: a preferred size in the hint drops the content's flexibility,
  // unless the hint names its own.
  if (told(hint->GetPreferred())) needs = {needs.Minimum, Along(hint->GetPreferred(), axis)};
  if (told(hint->GetFlexible())) needs.Flexible = Along(hint->GetFlexible(), axis);
  // A hint that names only a smaller preferred size is meant so, whatever the content would need at least.
  if (!told(hint->GetMinimum())) needs.Minimum = std::min(needs.Minimum, needs.Preferred);
  // A hinted minimum of 50 lifts a preferred 30 to 50, so Preferred is at least Minimum.
  needs.Preferred = std::max(needs.Minimum, needs.Preferred);
  return needs;
}

Needs Rectangle::MeasureContent(Axis axis) const {
  if (parts.OfLayout && parts.OfLayout->IsEnabled()) return parts.OfLayout->Measure(axis);
  // The first enabled visual that names needs decides; one that returns nothing passes the
  // question on.
  for (Visual* visual = parts.FirstVisual; visual; visual = visual->next)
    if (const auto needs = visual->IsEnabled() ? visual->Measure(axis) : std::nullopt) return *needs;
  return MeasureOwn(axis);
}

// A rectangle that stretches along an axis takes what is left there.
Needs Rectangle::MeasureOwn(Axis axis) const {
  const double own = std::max(0., Along(extraSize, axis));
  return {own, own, Along(anchorMin, axis) == Along(anchorMax, axis) ? 0. : 1.};
}

double Rectangle::GetOwnLength(Axis axis) {
  if (parts.Fit && parts.Fit->IsEnabled() && parts.Fit->Fits(axis)) {
    // A hidden rectangle keeps the size that it had, since nobody lays out its content.
    return IsLaidOut() || !parts.OfLayout ? GetNeeds(axis).Preferred : GetPresentLength(axis);
  }
  // Anchors 800 apart and an extra size of -48 give 752; a negative sum becomes 0.
  return std::max(0., Along(GetSpan() + extraSize, axis));
}

void Rectangle::SetAround(Axis axis, const Rectangle* parent) {
  hasParent = parent;
  const double length = parent ? Along(parent->size, axis) : 0;
  // Counted from the parent's pivot: a parent 200 long with a pivot of 0.5 starts at -100.
  const double start = parent ? -Along(parent->pivot, axis) * length : 0;
  (axis == Axis::X ? around.X : around.Y) = start;
  (axis == Axis::X ? around.Width : around.Height) = length;
}

void Rectangle::Arrange(Axis axis, double start, double length) {
  Along(corner, axis) = start;
  Along(size, axis) = length;
  lengths[int(axis)].Arranged = Space::GetPass();
  // The parent has decided: from now on position and extra size are derived on this axis, while
  // the set values are kept for a later layout.
  lengths[int(axis)].IsOwn = false;
}

void Rectangle::ArrangeAlone(Axis axis) {
  Length& length = lengths[int(axis)];
  length.IsOwn = true;
  // An outermost canvas fills the screen, unless it has a size of its own, as the face of something in space.
  if (parts.OfCanvas && !hasParent && anchorMin != anchorMax) {
    Along(size, axis) = Along(Screen::GetUnits(), axis);
    Along(corner, axis) = 0;
  } else if (parts.Aspect && parts.Aspect->IsOn()) {
    // While widths are settled the height is still that of the last layout: if it changes, so does the width.
    const Vector2 inside = parts.Aspect->FitInto(around.Size());
    if (axis == Axis::Y && inside.X != size.X) Space::Ask();
    Along(size, axis) = Along(inside, axis);
    // The pivot shares out what is free: a square in 400 by 200 is 200 wide and, with a pivot of
    // 0.5, starts at 100.
    Along(corner, axis) = Along(pivot * (around.Size() - inside), axis);
    length.IsOwn = false;
  } else {
    Along(size, axis) = GetOwnLength(axis);
    Along(corner, axis) = Along(GetAnchor() + position - pivot * size, axis);
  }
}

void Rectangle::Place() {
  // With the parent's edge at -100, a corner of 20, a size of 50 and a pivot of 0.5, the pivot
  // lands at -55.
  const Vector2 at = around.Corner() + corner + pivot * size;
  node->GetPlacement().PlaceQuietly({at.X, at.Y, node->GetPlacement().PresentPosition().Z});
}

bool Rectangle::TellSize() {
  static std::vector<Ref<Component>> components;
  components.clear();
  // Copied before telling, so that a hook that changes the object's components doesn't disturb the
  // walk.
  node->EachComponent([](Component& component) { components.push_back(&component); });
  // Kept aside, since a hook may set another size: toldSize takes what was current at the start,
  // and only when no component refused.
  const Vector2 told = size;
  bool allHeard = true;
  for (const Ref<Component>& component : components)
    if (component && !component->TellResized()) allHeard = false;
  if (allHeard) toldSize = told;
  return allHeard;
}
}  // namespace Engine
