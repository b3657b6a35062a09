// The clocks. The frame loop moves them, or a test; within a frame all but UtcNow stand still.
#pragma once
#include <cstdint>

#include "engine/base/text/DateTime.h"

namespace Engine {
// Game time goes by the time scale, and rests while that is 0. Real time always moves on.
enum class Clock { Game, Real };

double Now(Clock clock);  // seconds from the start
inline double GameTime() {
  return Now(Clock::Game);
}
inline double RealTime() {
  return Now(Clock::Real);
}
double FrameTime();  // what the present frame adds to the game time
std::int64_t FrameNumber();

double TimeScale();
void SetTimeScale(double scale);

DateTime UtcNow();

// Begins a frame that is this many real seconds later than the last one.
void AdvanceClocks(double seconds);
// From now on UtcNow moves with the frames alone, and no longer with the device's clock. For tests.
void SetUtcNow(DateTime now);
// Sets the device's clock, as the program sees it. It goes on from there, also after ResetClocks. For tests.
void SetDeviceUtc(DateTime now);
// Puts all clocks back to how they are at the start, with the device's clock. Frames are counted on: what was
// noted of one in the last app is true of none in the next.
void ResetClocks();
}  // namespace Engine
