/*
 * Turns control objects into a list of points with their running distances, and moves an object
 * along it at an eased share of the length. UpdateSpline must run before GetPoint can follow a
 * path; Travel does so once at the start of each journey, so controls that move later don't bend
 * the path under way.
 */
#include "app/ui/art/Spline.h"

#include "app/ui/utilities/CanBeSeen.h"
#include "engine/scene/ComponentTable.h"
#include "engine/scene/SceneObject.h"
#include "engine/ui/layout/Rectangle.h"

namespace Corvid {

COMPONENT(Spline, FIELD(controlPoints), FIELD(numberOfPoints), METHOD(UpdateSpline), METHOD(FixAnchorPoints))
COMPONENT(ParticleSplineFollower, FIELD(spline), FIELD(duration), FIELD(easing), FIELD(waitsUnseen),
          FIELD(followObject), FIELD(startObject), FIELD(endObject), FIELD(OnStartJourney),
          FIELD(OnUpdateJourney), FIELD(OnEndJourney), METHOD(StartJourney))

// Between the middles of two neighbouring stretches lies a quadratic curve, bent by the control they share.
void Spline::UpdateSpline() {
  std::vector<Vector3> controls;
  for (const Ref<SceneObject>& control : controlPoints) {
    // The first unset control ends the list; those after it are ignored.
    if (!control) break;
    controls.push_back(GetObject()->GetPlacement().ToLocal(control->GetPlacement().GetPosition()));
  }
  // Too few controls leave the former path as it was.
  if (controls.size() < 3) return;
  // With a single point the last bend would divide 0 by 0 below.
  numberOfPoints = std::max(numberOfPoints, 2);
  points.clear();
  distances.clear();
  AddPoint(controls.front());
  for (size_t i = 1; i + 1 < controls.size(); ++i) {
    const Vector3 bend = controls[i], from = Mix(controls[i - 1], bend, .5),
                  to = Mix(bend, controls[i + 1], .5);
    // Only the last bend reaches its own end. With 20 points, t runs to 0.95 in the others, as the
    // next bend begins where they end, and to 1 in the last.
    const double divisions = i + 2 == controls.size() ? numberOfPoints - 1 : numberOfPoints;
    for (int j = 0; j < numberOfPoints; ++j) {
      const double t = j / divisions;
      AddPoint(Mix(Mix(from, bend, t), Mix(bend, to, t), t));
    }
  }
  AddPoint(controls.back());
}

void Spline::AddPoint(Vector3 point) {
  distances.push_back(points.empty() ? 0 : distances.back() + (point - points.back()).Length());
  points.push_back(point);
}

Vector3 Spline::GetPoint(double percentage) const {
  const Placement& placement = GetObject()->GetPlacement();
  if (points.empty()) return placement.GetPosition();
  const double target = std::clamp(percentage, 0., 1.) * distances.back();
  // Finds the first point beyond the target. For distances 0, 3, 7 and half the way, the target is
  // 3.5, next is 2 and share is 0.5 / 4 = 0.125. As that distance is strictly greater than the one
  // before, the division is never by zero, even where points coincide.
  const size_t next = std::ranges::upper_bound(distances, target) - distances.begin();
  if (next == points.size()) return placement.ToWorld(points.back());
  const double share = (target - distances[next - 1]) / (distances[next] - distances[next - 1]);
  return placement.ToWorld(Mix(points[next - 1], points[next], share));
}

void Spline::FixAnchorPoints() {
  for (const Ref<SceneObject>& control : controlPoints) {
    if (!control || !control->GetParent()) continue;
    const Ref<Rectangle> own = control->Get<Rectangle>(), parent = control->GetParent()->Get<Rectangle>();
    // An empty parent has no size to divide by.
    if (!own || !parent || parent->GetLocal().IsEmpty()) continue;
    const Vector2 toShares{1 / parent->GetWidth(), 1 / parent->GetHeight()};
    // Offsets become shares of the parent: anchor 0.5 with offset -50 in a width of 200 gives
    // 0.25. Clearing the offsets afterwards keeps the rectangle where it was.
    const Vector2 least = own->GetAnchorMin() + own->GetOffsetMin() * toShares;
    const Vector2 most = own->GetAnchorMax() + own->GetOffsetMax() * toShares;
    own->SetAnchorMin(least);
    own->SetAnchorMax(most);
    own->SetOffsetMin({});
    own->SetOffsetMax({});
  }
  UpdateSpline();
}

Task<> ParticleSplineFollower::Travel() {
  for (const Ref<SceneObject>& shown : {followObject, startObject, endObject}) shown.Show(false);
  spline->UpdateSpline();
  ShowAt(followObject, 0);
  ShowAt(startObject, 0);
  OnStartJourney.Raise();
  for (double timer = 0; timer < duration;) {
    while (waitsUnseen && !CanBeSeen(*GetObject())) co_await NextFrame();
    timer += FrameTime();
    ShowAt(followObject, Ease::Get(timer / duration, easing));
    OnUpdateJourney.Raise();
    co_await NextFrame();
  }
  // Needed when the duration is 0 or less: the loop is skipped, and the traveller goes straight to
  // the end.
  ShowAt(followObject, 1);
  ShowAt(endObject, 1);
  OnEndJourney.Raise();
}

void ParticleSplineFollower::ShowAt(const Ref<SceneObject>& traveller, double percentage) const {
  if (!traveller) return;
  traveller->GetPlacement().SetPosition(spline->GetPoint(percentage));
  traveller.Show();
}
}  // namespace Corvid
