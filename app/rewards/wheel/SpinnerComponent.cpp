/*
 * Turns a place number into an angle and rotates the wheel there over more than five full turns.
 * The resting angle is kept between spins, so the next one starts where the last one stopped.
 */
#include "app/rewards/wheel/SpinnerComponent.h"

#include "app/core/log/AppLog.h"
#include "engine/base/OnExit.h"
#include "engine/motion/Animate.h"
#include "engine/scene/ComponentTable.h"
#include "engine/scene/SceneObject.h"

namespace Corvid {
COMPONENT(SpinnerComponent, FIELD(spinner), FIELD(spin))

static constexpr double FULL_TURNS = 1800;

Task<> SpinnerComponent::StartSpinWheel(int prizeIndex, int placeCount) {
  const int anglePerItem = placeCount > 0 ? 360 / placeCount : 0;
  // Place 2 of 8 lies at 90 degrees, so the end is 90 - 360 - 1800 = -2070.
  co_await Outcome{Run(&SpinnerComponent::Spin, double(anglePerItem * prizeIndex) - 360 - FULL_TURNS)};
  AppLog::Log("Prize: " + std::to_string(prizeIndex));
}

// The wheel turns clockwise, to the same angle for the same place wherever it begins.
Task<> SpinnerComponent::Spin(double end) {
  const OnExit stopped([this] { spinning = false; });
  spinning = true;
  // Keeps the same direction within one turn: -2070 leaves -270, stored as 90.
  const double start = std::exchange(angle, std::fmod(end, 360) + 360);
  co_await Animate(spin.Seconds, Ease::Type::Linear, [this, start, end](double share) {
    spinner->GetPlacement().SetLocalRotation(
        Quaternion::FromEuler({0, 0, start + (end - start) * spin.At(share)}));
  });
}
}  // namespace Corvid
