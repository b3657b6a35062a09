// Ration: how much of some work one frame may take, so that a burst of it is spread over several.
//
//   static Ration rows(4);
//   while (run.IsCurrent() && !rows.Take()) co_await NextFrame();
#pragma once
#include <cstdint>
#include <utility>

#include "engine/base/Time.h"

namespace Engine {
class Ration {
 public:
  explicit constexpr Ration(std::int64_t perFrame) : perFrame(perFrame) {}

  // False once this frame's ration is used up.
  // Until then any amount is granted, so that no piece of work is too large.
  bool Take(std::int64_t amount = 1) {
    if (std::exchange(frame, FrameNumber()) != FrameNumber()) taken = 0;
    if (taken >= perFrame) return false;
    taken += amount;
    return true;
  }

 private:
  std::int64_t perFrame, taken = 0, frame = -1;
};
}  // namespace Engine
