/*
 * Keeps content of one scene lying over an area of another. A panel remembers the rectangle it was
 * given, takes over its anchors and pivot once, and compares scale, size and position in each late
 * frame. LayoutWindow raises its event when its placement or size has changed, and FollowBand ties
 * a panel to the window of a band. The floating panel puts offsets within its parent in place of
 * the copying.
 */
#include "app/ui/navigation/LayoutPanel.h"

#include "app/ui/navigation/LayoutTemplate.h"
#include "engine/scene/ComponentTable.h"
#include "engine/ui/layout/Rectangle.h"

namespace Corvid {
COMPONENT(LayoutWindow)
COMPONENT(LayoutPanel)
COMPONENT(LayoutTemplatePanel, FIELD(panelType))
COMPONENT(FloatingLayoutTemplatePanel, FIELD(target))

// A smaller difference isn't worth a new layout.
static bool Differs(double a, double b) {
  // The panel's present value is compared with the target's, not with that of the last frame, so a
  // slow drift is still followed once it adds up: 100.01 against 100 is left alone, 100.05 is
  // corrected.
  static constexpr double TOLERANCE = 0.02;
  return std::abs(a - b) >= TOLERANCE;
}

Ref<Rectangle> LayoutWindow::GetRectTransform() const {
  return GetObject()->Get<Rectangle>();
}

void LayoutWindow::OnLateFrame() {
  const std::uint64_t now = GetObject()->GetPlacement().GetMoves();
  const bool hasMoved = std::exchange(moves, now) != now;
  // The flag must be read first. Behind a true hasMoved it would be skipped, stay set, and raise
  // the event again in the next frame.
  if (std::exchange(rectTransformHasChanged, false) || hasMoved) WindowResized.Raise(GetRectTransform());
}

Ref<Rectangle> LayoutPanel::GetRectTransform() const {
  return GetObject()->Get<Rectangle>();
}

void LayoutPanel::RefreshPanelSize(Ref<Rectangle> rect) {
  if (rect != cachedPanel) {
    cachedPanel = rect;
    const Ref<Rectangle> own = GetRectTransform();
    own->SetAnchorMin(rect->GetAnchorMin());
    own->SetAnchorMax(rect->GetAnchorMax());
    own->SetPivot(rect->GetPivot());
  }
  RefreshPanelTransform(*rect);
}

void LayoutPanel::RefreshPanelTransform(const Rectangle& rect) {
  Placement& own = GetObject()->GetPlacement();
  const Placement& other = rect.GetObject()->GetPlacement();
  const Vector3 scale = other.GetScale(), place = other.GetPosition();
  const Vector2 size = rect.GetSize(), ownSize = GetRectTransform()->GetSize();

  if (own.GetLocalScale() != scale) own.SetLocalScale(scale);
  if (Differs(ownSize.X, size.X) || Differs(ownSize.Y, size.Y)) GetRectTransform()->SetSize(size);
  const Vector3 ownPlace = own.GetPosition();
  // Only X and Y follow the other rectangle; the panel keeps its own depth.
  if (Differs(ownPlace.X, place.X) || Differs(ownPlace.Y, place.Y))
    own.SetPosition({place.X, place.Y, ownPlace.Z});
}

void LayoutPanel::FollowBand(PanelType band) {
  // Without a LayoutTemplate there is no band to follow, and the panel stays where it is.
  if (const Ref<LayoutTemplate> layout = LayoutTemplate::Instance())
    RefreshPanelSize(layout->RegisterForPanelResize(band, this, &LayoutPanel::RefreshPanelSize));
}

void LayoutPanel::OnLateFrame() {
  if (cachedPanel) RefreshPanelTransform(*cachedPanel);
}

void FloatingLayoutTemplatePanel::OnStarted() {
  if (target)
    RefreshPanelSize(target);
  else
    FollowBand(PanelType::Middle);
}

void FloatingLayoutTemplatePanel::RefreshPanelTransform(const Rectangle& rect) {
  // The panel is anchored to its parent's lower left corner, so that a steady window leaves it untouched.
  const Ref<Rectangle> own = GetRectTransform();
  const Ref<Rectangle> parent = GetObject()->GetParent()->Get<Rectangle>();
  // Gives a corner as counted from the parent's lower left corner, which is what offsets mean once
  // both anchors are (0, 0).
  const auto within = [&](Vector3 corner) {
    return parent->GetObject()->GetPlacement().ToLocal(corner).Flat() - parent->GetLocal().Corner();
  };
  const auto corners = rect.GetCorners();
  const Vector2 lowerLeft = within(corners[0]), upperRight = within(corners[2]);
  own->SetAnchorMin({0, 0});
  own->SetAnchorMax({0, 0});
  // A target from (10, 80) to (310, 500) within the parent gives a panel from (10, 0) to (310,
  // 500): only the lower edge moves.
  own->SetOffsetMin({lowerLeft.X, 0});
  own->SetOffsetMax(upperRight);
}
}  // namespace Corvid
