// ArcadeCardShip: carries a prize. It wanders about its place; at the reveal it glides to the centre, or
// flies off. Its lengths are units of 100 each.
#pragma once
#include "app/Corvid.h"
#include "engine/base/math/Vector.h"
#include "engine/scene/Component.h"

namespace Corvid {
class ArcadeCardShip final : public Component {
 public:
  static constexpr double GLIDE_SECONDS = 1.5;  // to the centre

  // After the delay the ship leaves off wandering. The selected one glides to the centre.
  void EndMovement(double revealDelay, bool selected);
  // Puts the ship back to where it came from, to wander again.
  void Return();

 private:
  struct Wander {
    double least = 1, most = 4;  // seconds for a way
    Vector3 origin, range;
    double tilt = 0;
  };

  void OnCreated() override;
  void OnEnabled() override { Return(); }
  void OnDisabled() override;
  Task<> GoToPoints(Wander wander);
  Task<> LeaveAfter(double revealDelay, bool selected);
  Task<> Leave(bool selected);
  Task<> MoveTo(Vector3 position, double tilt, double seconds);

  Vector3 CenterPoint, MovementRange{1, 1, 1}, ScaleAdjust{1, 1, 1}, SelectedMovementRange{1, 1, 1};
  double RotateOffset = 30, SelectedRotateOffset = 10;

  Vector3 startPointLocal;
  Routine movement{this}, leaving{this};
};
}  // namespace Corvid
