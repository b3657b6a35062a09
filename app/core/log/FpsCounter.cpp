/*
 * Counts the frames of about one second at a time, and shows the rate with the size of the heap.
 */
#include "app/core/log/FpsCounter.h"

#include "app/core/device/MemoryManager.h"
#include "engine/scene/ComponentTable.h"
#include "engine/scene/SceneObject.h"
#include "engine/ui/Text.h"

namespace Corvid {
COMPONENT(FpsCounter, FIELD(pattern, "template"))

Task<> FpsCounter::Count() {
  for (;;) {
    const std::int64_t firstFrame = FrameNumber();
    const double begun = RealTime();
    co_await Delay(1, Clock::Real);
    // The wait can overshoot, so the frames are divided by the time that really passed: 61 frames
    // in 1.02 seconds give 60.
    const long rate = std::lround(double(FrameNumber() - firstFrame) / (RealTime() - begun));
    GetObject()->GetOrAdd<Text>()->SetText(Format(pattern, rate, MemoryManager::GetHeapMegabytes()));
  }
}
}  // namespace Corvid
