// GrowingPause: the waits between tries of something that keeps failing. Each is twice as long as the one
// before, up to a bound.
//
//   for (GrowingPause pause(3, 30); co_await pause.Wait(token);)
//     if (co_await Fetch()) co_return;
#pragma once
#include "engine/base/Task.h"

namespace Engine {
class GrowingPause {
 public:
  // In seconds.
  GrowingPause(double first, double longest) : next(first), longest(longest) {}

  // False when the token stopped.
  Pause Wait(std::stop_token token = {}) { return Delay(Next(), Clock::Real, std::move(token)); }
  // For whoever waits for something else as well.
  double Next() { return std::exchange(next, std::min(2 * next, longest)); }

 private:
  double next, longest;
};
}  // namespace Engine
