// Animate, Approach: values that change by and by.
#pragma once
#include <functional>

#include "engine/base/Task.h"
#include "engine/motion/Ease.h"

namespace Engine {
// Calls `apply` in each frame with how far along it is, at last exactly with 1; at once when there is no
// time.
Task<> Animate(double seconds, Ease::Type ease, std::function<void(double)> apply, Clock clock = Clock::Game);

// One step towards a target that may move meanwhile: quick at first, then slower, never beyond it. `time` is
// about how long it takes. Once nearer than 0.01 it is there.
double Approach(double value, double target, double& velocity, double time, double step = FrameTime());
}  // namespace Engine
