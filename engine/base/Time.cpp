/*
 * Keeps the program's clocks in one set of atomics, which AdvanceClocks moves and the getters
 * read. Game time grows by the real step times the scale. UtcNow follows the device's clock plus
 * an offset, or, once SetUtcNow was called, a stored start plus the real time.
 */
#include "engine/base/Time.h"

#include <algorithm>
#include <atomic>
#include <chrono>

namespace Engine {
namespace {
// The clocks are atomic, since workers and the sandbox read them too.
struct {
  std::atomic<double> Game = 0, Real = 0, Frame = 0, Scale = 1;
  std::atomic<std::int64_t> Number = 0;
  std::atomic<std::int64_t> UtcAtStart = 0;   // in ticks, 0: by the device
  std::atomic<std::int64_t> DeviceAhead = 0;  // ticks
} clocks;

DateTime DeviceUtc() {
  using Ticks = std::chrono::duration<std::int64_t, std::ratio<1, TimeSpan::TICKS_PER_SECOND>>;
  const auto sinceEpoch = std::chrono::system_clock::now().time_since_epoch();
  const std::int64_t ticks = std::chrono::duration_cast<Ticks>(sinceEpoch).count();
  return DateTime(DateTime::UNIX_EPOCH_TICKS + ticks + clocks.DeviceAhead, TimeKind::Utc);
}
}  // namespace

double Now(Clock clock) {
  return clock == Clock::Game ? clocks.Game : clocks.Real;
}
double FrameTime() {
  return clocks.Frame;
}
std::int64_t FrameNumber() {
  return clocks.Number;
}

double TimeScale() {
  return clocks.Scale;
}
void SetTimeScale(double scale) {
  clocks.Scale = scale > 0 ? scale : 0;
}

DateTime UtcNow() {
  // Read once, so that the test and the use see the same value.
  if (const std::int64_t atStart = clocks.UtcAtStart)
    return DateTime(atStart, TimeKind::Utc) + TimeSpan::FromSeconds(RealTime());
  return DeviceUtc();
}

void AdvanceClocks(double seconds) {
  const double step = seconds > 0 ? seconds : 0;
  // Frame is set first, as game time takes its step from it: 0.1 seconds at scale 2 add 0.2.
  clocks.Frame = step * clocks.Scale;
  clocks.Game = clocks.Game + clocks.Frame;
  clocks.Real = clocks.Real + step;
  ++clocks.Number;
}

void SetUtcNow(DateTime now) {
  // Stores the UTC of real time 0, so that adding RealTime gives `now` again. It is at least 1,
  // since 0 stands for the device's clock.
  clocks.UtcAtStart = std::max<std::int64_t>(1, (now - TimeSpan::FromSeconds(RealTime())).Ticks());
}

void SetDeviceUtc(DateTime now) {
  // DeviceUtc already holds the former offset, so only the remaining difference is added.
  clocks.DeviceAhead += (now - DeviceUtc()).Ticks();
}

void ResetClocks() {
  clocks.Game = clocks.Real = clocks.Frame = 0;
  clocks.Scale = 1;
  clocks.UtcAtStart = 0;
}
}  // namespace Engine
