/*
 * Moves values over frames in two ways: a coroutine that puts the elapsed share of its time
 * through an ease, and a spring step whose state is the value and velocity its caller keeps
 * between calls.
 */
#include "engine/motion/Animate.h"

#include <cmath>

namespace Engine {
Task<> Animate(double seconds, Ease::Type ease, std::function<void(double)> apply, Clock clock) {
  const double start = Now(clock);
  for (double passed = 0; passed < seconds; passed = Now(clock) - start) {
    apply(Ease::Get(passed / seconds, ease));
    co_await NextFrame();
  }
  apply(1);
}

// A critically damped spring, solved exactly, so that long frames stay as smooth as short ones.
double Approach(double value, double target, double& velocity, double time, double step) {
  static constexpr double NEAR = 0.01;
  const double stiffness = 2 / std::max(time, 1e-4), decay = std::exp(-stiffness * step);
  const double distance = value - target, pull = velocity + stiffness * distance;
  const double next = target + (distance + pull * step) * decay;
  velocity = (velocity - stiffness * pull * step) * decay;
  // Leftover velocity can carry the step past the target, which shows as a change of the
  // distance's sign.
  const bool isBeyond = distance != 0 && (next - target) * distance < 0;
  if (!isBeyond && std::abs(next - target) >= NEAR) return next;
  velocity = 0;
  return target;
}
}  // namespace Engine
