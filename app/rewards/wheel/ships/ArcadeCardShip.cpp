/*
 * Moves one ship through its states: wandering about its place, waiting for the reveal, then
 * leaving or hovering in the centre. Two routines share the work: one moves the ship, the other
 * only waits and then hands the first a new course. Each course is a chain of single moves, and
 * Return starts the cycle again.
 */
#include "app/rewards/wheel/ships/ArcadeCardShip.h"

#include "engine/base/Random.h"
#include "engine/motion/Animate.h"
#include "engine/scene/ComponentTable.h"
#include "engine/scene/SceneObject.h"

namespace Corvid {
COMPONENT(ArcadeCardShip, FIELD(CenterPoint), FIELD(MovementRange), FIELD(ScaleAdjust), FIELD(RotateOffset),
          FIELD(SelectedMovementRange), FIELD(SelectedRotateOffset))

static constexpr double UNIT = 100, FLIGHT_SECONDS = 4;
static constexpr Vector3 OFF{0, 10 * UNIT, 0};

void ArcadeCardShip::OnCreated() {
  // Taken once, before any move, because wandering, leaving and returning are all measured from
  // it.
  startPointLocal = GetObject()->GetPlacement().GetLocalPosition();
}

void ArcadeCardShip::OnDisabled() {
  GetObject()->GetPlacement().SetLocalPosition(startPointLocal);
  GetObject()->GetPlacement().SetLocalRotation({});
}

void ArcadeCardShip::Return() {
  // A leave that is still waiting from the last reveal would otherwise break into the new
  // wandering.
  leaving.Stop();
  GetObject()->GetPlacement().SetLocalPosition(startPointLocal);
  GetObject()->GetPlacement().SetLocalScale(ScaleAdjust);
  movement.Start(&ArcadeCardShip::GoToPoints,
                 Wander{.origin = startPointLocal, .range = MovementRange * UNIT, .tilt = RotateOffset});
}

Task<> ArcadeCardShip::GoToPoints(Wander wander) {
  while (true) {
    // X and Y go both ways, Z only forward from zero: a range of 1 gives -100 to 100 for X and Y,
    // but 0 to 100 for Z.
    const Vector3 offset{Random::Between(-wander.range.X, wander.range.X),
                         Random::Between(-wander.range.Y, wander.range.Y),
                         Random::Between(0, wander.range.Z)};
    co_await MoveTo(wander.origin + offset, Random::Between(-wander.tilt, wander.tilt),
                    Random::Between(wander.least, wander.most));
  }
}

Task<> ArcadeCardShip::MoveTo(Vector3 position, double tilt, double seconds) {
  Placement& placement = GetObject()->GetPlacement();
  // Start values are read at the call, so a move that replaces another goes on from where the ship
  // is.
  const Vector3 from = placement.GetLocalPosition();
  const Quaternion turnedFrom = placement.GetLocalRotation(), turnedTo = Quaternion::FromEuler({0, 0, tilt});
  return Animate(seconds, Ease::Type::QuadraticInOut, [=, self = Ref<ArcadeCardShip>(this)](double share) {
    // The animation may outlive the ship, so it holds a Ref and tests it at each step.
    if (!self) return;
    Placement& now = self->GetObject()->GetPlacement();
    now.SetLocalPosition(from + (position - from) * share);
    now.SetLocalRotation(Mix(turnedFrom, turnedTo, share));
  });
}

void ArcadeCardShip::EndMovement(double revealDelay, bool selected) {
  // The wait has its own routine, so the ship keeps wandering until the delay is over.
  leaving.Start(&ArcadeCardShip::LeaveAfter, revealDelay, selected);
}

Task<> ArcadeCardShip::LeaveAfter(double revealDelay, bool selected) {
  co_await Delay(revealDelay);
  movement.Start(&ArcadeCardShip::Leave, selected);
}

// The winning ship flies to the middle and hovers there, the others leave.
Task<> ArcadeCardShip::Leave(bool selected) {
  // The others rise 1000 above their starting place in 4 seconds.
  if (!selected) co_return co_await MoveTo(startPointLocal + OFF, 0, FLIGHT_SECONDS);
  co_await MoveTo(CenterPoint * UNIT, 0, GLIDE_SECONDS);
  // This loop has no end of its own: the winner hovers until another course is started or the
  // routine is stopped.
  co_await GoToPoints({.least = 0.6,
                       .most = 1.2,
                       .origin = CenterPoint * UNIT,
                       .range = SelectedMovementRange * UNIT,
                       .tilt = SelectedRotateOffset});
}
}  // namespace Corvid
