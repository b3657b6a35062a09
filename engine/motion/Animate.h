// Animate, Approach: values that change by and by.
#pragma once
#include <functional>

#include "engine/base/Task.h"
#include "engine/motion/Ease.h"

namespace Engine {
// Calls `apply` in each frame with the share of the way, and at last with exactly 1. Without any time this is
// done at once.
Task<> Animate(double seconds, Ease::Type ease, std::function<void(double)> apply, Clock clock = Clock::Game);

// Goes one step towards a target that may move meanwhile: quick at first, then slower, never beyond the
// target. `time` is about how long the way takes. A value nearer than 0.01 has arrived.
double Approach(double value, double target, double& velocity, double time, double step = FrameTime());
}  // namespace Engine
