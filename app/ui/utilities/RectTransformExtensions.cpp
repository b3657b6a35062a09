/*
 * Measures rectangles in world, screen and local units, and places them by writing their anchors,
 * pivot or placement. The overlap and containment tests compare world boxes, while the conversions
 * carry corners or pivots into another rectangle's units. Snapping puts the pivot at a point, so
 * the pivot must be set before it, and fitting then corrects the position that snapping wrote.
 * Only the check for changed sizes keeps state between calls, in one table that its callers share.
 */
#include "app/ui/utilities/RectTransformExtensions.h"

#include <unordered_map>

#include "engine/base/Singleton.h"
#include "engine/ui/Screen.h"
#include "engine/ui/layout/Rectangle.h"

namespace Corvid {
namespace {
constexpr double TINY = 1e-5;

Box Between(Vector2 from, Vector2 to) {
  return Box::FromEdges(from.X, from.Y, to.X, to.Y);
}

Box Point(Vector2 at) {
  return Between(at, at);
}

// A mirrored box, whose width or height is below 0, gets sizes above 0 here.
Box Upright(const Box& box) {
  // The union of two opposite corners puts the edges in order: a left edge at 10 with a width of
  // -4 becomes a box from 6 to 10.
  return Point(box.Corner()).Union(Point(box.Corner() + box.Size()));
}

Placement& PlacementOf(const Ref<Rectangle>& element) {
  return element->GetObject()->GetPlacement();
}

// The answer is how far a span has to move to lie within its bounds. The lower bound wins where it is too
// long.
double WayInside(double low, double high, double lowest, double highest) {
  // Within 0 to 100, a span from 90 to 120 moves by max(-20, -90) = -20. One from 10 to 130 is too
  // long and moves by max(-30, -10) = -10, so that it starts at 0.
  return low < lowest ? lowest - low : std::max(std::min(highest - high, 0.), lowest - low);
}

struct SeenSizes : Singleton<SeenSizes> {
  std::unordered_map<Ref<Rectangle>, Vector2> transformSizeDeltas;
};
}  // namespace

Ref<Rectangle> RectTransformExtensions::RectTransform(const Ref<SceneObject>& object) {
  return Rectangle::Of(*object);
}

Ref<Rectangle> RectTransformExtensions::RectTransform(const Ref<Component>& component) {
  return RectTransform(component->GetObject());
}

// ---- Where it lies

Box RectTransformExtensions::GetWorldRect(const Ref<Rectangle>& element) {
  // Corners 0 and 2 lie opposite each other. In a mirrored element the second may come before the
  // first, which is why Overlaps sets the boxes upright.
  const auto corners = element->GetCorners();
  return Between(corners[0].Flat(), corners[2].Flat());
}

bool RectTransformExtensions::Overlaps(const Ref<Rectangle>& us, const Ref<Rectangle>& them) {
  return Upright(GetWorldRect(us)).Overlaps(Upright(GetWorldRect(them)));
}

bool RectTransformExtensions::Contains(const Ref<Rectangle>& us, const Ref<Rectangle>& them) {
  const Box ours = GetWorldRect(us), theirs = GetWorldRect(them);
  for (const double x : {theirs.Left(), theirs.Right()})
    for (const double y : {theirs.Bottom(), theirs.Top()})
      if (ours.Contains({x, y})) return true;
  return false;
}

Box RectTransformExtensions::GetRectInRectTransform(const Ref<Rectangle>& us, const Ref<Rectangle>& them) {
  // Starts unset rather than as an empty box, which would draw the origin into the union. All
  // corners are taken, since an element turned against the other one can reach furthest with any
  // of them.
  std::optional<Box> around;
  for (const Vector3 corner : us->GetCorners()) {
    const Box point = Point(PlacementOf(them).ToLocal(corner).Flat());
    around = around ? around->Union(point) : point;
  }
  return *around;
}

Vector2 RectTransformExtensions::AnchoredPositionInRectTransform(const Ref<Rectangle>& from,
                                                                 const Ref<Rectangle>& to) {
  // The local point is the way from the pivot of `to` to that of `from`. Added to the present
  // position it gives the goal; nothing is moved here.
  return to->GetPosition() + PlacementOf(to).ToLocal(PlacementOf(from).GetPosition()).Flat();
}

Box RectTransformExtensions::GetScreenRect(const Ref<Rectangle>& element) {
  return element->GetOnScreen();
}

Box RectTransformExtensions::ConvertToLocalRect(const Ref<Rectangle>& element, const Box& onScreen,
                                                const Ref<Camera>& camera) {
  return Between(element->FromScreen(onScreen.Corner(), camera),
                 element->FromScreen(onScreen.Corner() + onScreen.Size(), camera));
}

Box RectTransformExtensions::GetLocalCorners(const Ref<Rectangle>& element, const Ref<Rectangle>& other,
                                             const Ref<Camera>& camera) {
  return ConvertToLocalRect(element, GetScreenRect(other), camera);
}

bool RectTransformExtensions::IsMoving(Vector3 previousPosition, Vector3 currentPosition) {
  // Steps shorter than TINY count as standing still, so rounding noise isn't taken for movement.
  return (currentPosition - previousPosition).Length() >= TINY;
}

// ---- Putting it somewhere

void RectTransformExtensions::SetAnchorLocation(const Ref<Rectangle>& element, Align location) {
  element->SetAnchorMin(ShareBefore(location));
  element->SetAnchorMax(ShareBefore(location));
}

void RectTransformExtensions::SetPivotLocation(const Ref<Rectangle>& element, Align location) {
  element->SetPivot(ShareBefore(location));
}

void RectTransformExtensions::SnapToLocalRect(const Ref<Rectangle>& element, const Box& box, Align snapPoint,
                                              Vector2 offset) {
  // A share of 0 is the left or lower edge, where the offset has to be turned round to lead
  // outward. For a box from 100 to 150 and an offset of 8, the left edge gives 92, the middle 133
  // and the right edge 158.
  const Vector2 share = ShareBefore(snapPoint), outward{share.X == 0 ? -1. : 1., share.Y == 0 ? -1. : 1.};
  const Vector2 at = box.Corner() + box.Size() * share + offset * outward;
  PlacementOf(element).SetLocalPosition({at.X, at.Y, 0});
}

void RectTransformExtensions::FitInsideLocalRect(const Ref<Rectangle>& element, const Box& box) {
  const Vector2 at = PlacementOf(element).GetLocalPosition().Flat();
  // The local box is measured from the pivot, so it is moved by the pivot's position to be
  // compared with bounds in the parent's units.
  const Box own = element->GetLocal().Moved(at);
  PlacementOf(element).SetLocalPosition({at.X + WayInside(own.Left(), own.Right(), box.Left(), box.Right()),
                                         at.Y + WayInside(own.Bottom(), own.Top(), box.Bottom(), box.Top()),
                                         0});
}

bool RectTransformExtensions::HasSameLocationAxis(Axis axis, Align location, Align otherLocation) {
  // UpperLeft and LowerLeft agree along X, as both have a share of 0 there, but differ along Y.
  return Along(ShareBefore(location), axis) == Along(ShareBefore(otherLocation), axis);
}

void RectTransformExtensions::Stretch(const Ref<Rectangle>& element) {
  element->SetAnchorMin({0, 0});
  element->SetAnchorMax({1, 1});
  // With the anchors at the parent's opposite corners, this size is added to the parent's, so zero
  // fills it exactly.
  element->SetExtraSize({});
  element->SetPosition({});
}

void RectTransformExtensions::ResetRect(const Ref<Rectangle>& element) {
  Placement& placement = PlacementOf(element);
  // Setting the element's position would settle the layout first, and then move it away from where a row has
  // just put it.
  const Vector3 at = placement.PresentPosition();
  placement.PlaceQuietly({at.X, at.Y, 0});
  placement.SetLocalScale({1, 1, 1});
  placement.SetLocalRotation({});
  element->SetExtraSize({});
  element->SetPosition({});
}

// ---- RectTransformUtility

bool RectTransformUtility::HasSizeDeltaChanged(const Ref<Rectangle>& element) {
  auto& seen = SeenSizes::Instance()->transformSizeDeltas;
  const Vector2 now = element->GetExtraSize();
  // An element seen for the first time is stored with its present size, so the comparison below
  // finds no difference and answers false.
  const auto [entry, isNew] = seen.emplace(element, now);
  // Entries of destroyed elements are dropped only when a new one comes in, which keeps the table
  // from growing without end and spares the usual call the search.
  if (isNew) std::erase_if(seen, [](const auto& other) { return !other.first; });
  if ((now - entry->second).Length() < TINY) return false;
  // The stored size moves on only with a reported change, so slow growth adds up: after steps of
  // 0.000004 the third one is reported. It also means that a second caller asking about the same
  // change gets false.
  entry->second = now;
  return true;
}

int RectTransformUtility::CountCornersVisibleFrom(const Ref<Rectangle>& element) {
  const Box screen = Between({}, Screen::GetUnits());
  return int(std::ranges::count_if(element->GetCorners(),
                                   [&screen](Vector3 corner) { return screen.Contains(corner.Flat()); }));
}
}  // namespace Corvid
