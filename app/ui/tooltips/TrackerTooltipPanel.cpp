/*
 * Lays a tooltip out around an element of the screen. Show stores the tracked data and switches
 * the parts on or off, then UpdateTracker does the geometry. It turns the element's rectangle into
 * one box in the parent's coordinates, from which the touch area, scrims, arrow, panel and tail
 * are all placed. The panel must be placed before the tail, which is aimed from the panel's final
 * position. Hide clears the tracked data, and without an element UpdateTracker does nothing.
 */
#include "app/ui/tooltips/TrackerTooltipPanel.h"

#include "app/core/log/AppLog.h"
#include "app/ui/lists/widgets/PointerEventMediator.h"
#include "app/ui/utilities/RectTransformExtensions.h"
#include "engine/base/math/Number.h"
#include "engine/scene/ComponentTable.h"
#include "engine/ui/layout/Rectangle.h"

namespace Corvid {

COMPONENT(TrackerTooltipPanel, FIELD(parent), FIELD(viewport), FIELD(panel), FIELD(panelTail),
          FIELD(tailRotationRoot), FIELD(panelOffset), FIELD(arrowAttach), FIELD(scrims), FIELD(inputBlocker),
          FIELD(pointerEventMediator), BASE(TooltipPanel))

void TrackerTooltipPanel::Show(const TooltipData& data, TooltipDisplaySettings* settings,
                               const std::optional<TrackerTooltipData>& tracked) {
  if (!tracked) return AppLog::LogWarning("Cannot show tracker tooltip with tracked data!");
  TooltipPanel::Show(data, settings);
  trackedData = *tracked;
  panel.Show(HasPanel());
  panelTail.Show(HasPanel() && trackedData.ShowTail);
  arrowAttach.RectTransform.Show(trackedData.ShowArrow);
  for (const RectTransformAttach& scrim : scrims) scrim.RectTransform.Show(trackedData.ShowScrim);
  inputBlocker.Show(trackedData.BlockInput);
  pointerEventMediator->Init(trackedData.PointerEventHandler, trackedData.EnablePointerDrag);
  pointerEventMediator.Show(bool(trackedData.PointerEventHandler));
  UpdateTracker();
}

void TrackerTooltipPanel::Hide() {
  trackedData = {};
  pointerEventMediator->Reset();
  TooltipPanel::Hide();
}

// The dark pieces around the element end on whole pixels: light would shine through where they meet within
// one.
static Box OnWholePixels(const Box& box) {
  // The near edges round down and the far ones up, so the box never shrinks: from 10.4 with width
  // 20.3 it ends at 30.7, and becomes 10 to 31, width 21.
  const double left = std::floor(box.X), bottom = std::floor(box.Y);
  return {left, bottom, std::ceil(box.Right()) - left, std::ceil(box.Top()) - bottom};
}

void TrackerTooltipPanel::UpdateTracker() {
  if (!trackedData.RectTransform) return;
  // Rounding comes before the conversion, because whole numbers in the parent's units need not
  // fall on whole pixels.
  const Box onScreen = OnWholePixels(RectTransformExtensions::GetScreenRect(trackedData.RectTransform));
  const Box element = RectTransformExtensions::ConvertToLocalRect(parent, onScreen);
  // The mediator is laid centre on centre over the element and takes its size, so that it covers
  // just the area whose touches it passes on.
  RectTransformAttach{.RectTransform = Rectangle::Of(*pointerEventMediator->GetObject()),
                      .AttachLocation = Align::Center,
                      .OffsetLocation = Align::Center,
                      .MatchWidth = true,
                      .MatchHeight = true}
      .Attach(element);
  for (const RectTransformAttach& scrim : scrims) scrim.Attach(element);
  arrowAttach.Attach(element);
  if (!HasPanel()) return;

  const Box bounds = RectTransformExtensions::GetLocalCorners(parent, viewport);
  // A place chosen by the data uses their Offset alone; panelOffset and the room for the arrow are
  // added only in FindAutoPosition.
  const RectTransformAttach place = trackedData.AutoPosition
                                        ? FindAutoPosition(element, bounds)
                                        : RectTransformAttach{panel, trackedData.AttachLocation,
                                                              trackedData.OffsetLocation, trackedData.Offset};
  // The panel alone is given the bounds, since it may have to be pushed back inside the viewport.
  place.Attach(element, bounds);
  if (trackedData.ShowTail) SetupTail(place, element);
}

// The panel leaves room for an arrow that points from its side.
double TrackerTooltipPanel::GetTotalOffset(Axis axis, Align attachLocation, Align offsetLocation) const {
  if (!trackedData.ShowArrow || arrowAttach.AttachLocation != attachLocation ||
      arrowAttach.OffsetLocation != offsetLocation)
    return panelOffset;
  // With a panelOffset of 10, an arrow offset of 5 and an arrow width of 40, the gap along X is
  // 55. An arrow on another side adds nothing.
  return panelOffset + Along(arrowAttach.Offset + arrowAttach.RectTransform->GetSize(), axis);
}

// The panel lies beside the element if it fits there, else above or below, on the side with more room.
RectTransformAttach TrackerTooltipPanel::FindAutoPosition(const Box& element, const Box& bounds) const {
  struct Side {
    RectTransformAttach Place;
    double Room;
  };
  const auto side = [this](Axis axis, Align attachLocation, Align offsetLocation, double distance) {
    const double gap = GetTotalOffset(axis, attachLocation, offsetLocation);
    const Vector2 offset = axis == Axis::X ? Vector2{gap, 0} : Vector2{0, gap};
    // Room is what the gap leaves for the panel: 300 to the viewport's edge less a gap of 55 gives
    // 245. It goes below zero when the element is too near the edge.
    return Side{{panel, attachLocation, offsetLocation, offset}, distance - gap};
  };
  // On a tie the first wins, so right is preferred to left and above to below.
  const auto roomier = [](const Side& first, const Side& second) {
    return first.Room >= second.Room ? first : second;
  };

  const Side beside = roomier(side(Axis::X, Align::Right, Align::Left, bounds.Right() - element.Right()),
                              side(Axis::X, Align::Left, Align::Right, element.Left() - bounds.Left()));
  // With 245 on the right and 120 on the left, a panel 260 wide goes above or below. There the
  // height isn't compared, and the roomier side is taken even if it is too small.
  if (beside.Room >= panel->GetWidth()) return beside.Place;
  return roomier(side(Axis::Y, Align::Upper, Align::Lower, bounds.Top() - element.Top()),
                 side(Axis::Y, Align::Lower, Align::Upper, element.Bottom() - bounds.Bottom()))
      .Place;
}

void TrackerTooltipPanel::SetupTail(const RectTransformAttach& place, const Box& element) const {
  static constexpr double CORNER = 36;  // the tail keeps this far from the ends of an edge
  const Vector2 anchor = ShareBefore(place.OffsetLocation), other = ShareBefore(place.AttachLocation);
  const bool isMidWidth = anchor.X == 0.5, isMidHeight = anchor.Y == 0.5;
  // The middle of a left or right edge points sideways. A corner does so only if the element's
  // point is on the opposite side: the panel's lower left corner at the element's right edge
  // points left, but at its upper left corner it points down.
  const bool pointsSideways = !isMidWidth && (isMidHeight || (other.X != 0.5 && other.X != anchor.X));
  const double degrees = pointsSideways ? (anchor.X == 0 ? 90 : -90) : (anchor.Y == 1 ? 0 : 180);
  RectTransformExtensions::SetAnchorLocation(panelTail, place.OffsetLocation);
  // The pivot is the tail's side facing the panel, so the tail sticks outward: on the panel's left
  // edge its X is 1, on the top edge its Y is 0.
  panelTail->SetPivot(pointsSideways ? Vector2{1 - anchor.X, anchor.Y}
                                     : Vector2{anchor.X, anchor.Y == 1 ? 0. : 1.});
  tailRotationRoot->GetPlacement().SetLocalRotation(Quaternion::FromEuler({0, 0, degrees}));

  // A panel that was pushed inside the viewport still points at the element.
  const Axis edge = pointsSideways ? Axis::Y : Axis::X;
  const Vector2 target = element.Corner() + element.Size() * other;
  const double pushed = Along(target - panel->GetObject()->GetPlacement().GetLocalPosition().Flat(), edge);
  // A tail in the middle of an edge may slide half its length less CORNER: on an edge of 200 that
  // is 64 either way, so a push of 90 stops at 64. Edges of 72 or less leave no play, and a tail
  // at a corner stays put.
  const double reach =
      Along(anchor, edge) == 0.5 ? std::max(0., Along(panel->GetSize(), edge) / 2 - CORNER) : 0;
  Vector2 position;
  Along(position, edge) = Clamp(pushed, -reach, reach);
  panelTail->SetPosition(position);
}
}  // namespace Corvid
