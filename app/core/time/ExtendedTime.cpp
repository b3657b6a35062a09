/*
 * Measures real time within a frame by adding a steady clock's elapsed time to the RealTime()
 * noted when the stopwatch began. The first call starts it, and so does the next one after the
 * Loop::AfterManagers callback has dropped it.
 */
#include "app/core/time/ExtendedTime.h"

#include "engine/scene/Loop.h"

namespace Corvid {
namespace {
struct StopWatch {
  std::chrono::steady_clock::time_point Begun = std::chrono::steady_clock::now();
  double CreationRealtimeSinceStartup = RealTime();
};
std::optional<StopWatch> stopWatch;
const bool extendedTimeJoined = Loop::AfterManagers([] { stopWatch.reset(); });
}  // namespace

double ExtendedTime::GetRealtimeSinceStartupTMP() {
  if (!stopWatch) stopWatch.emplace();
  const std::chrono::duration<double> elapsed = std::chrono::steady_clock::now() - stopWatch->Begun;
  return stopWatch->CreationRealtimeSinceStartup + elapsed.count();
}
}  // namespace Corvid
