/*
 * Keeps a timer for each named section and logs a line of comma-separated values at its start,
 * marks and stop. Starting a running section or stopping an unknown one only logs a warning.
 */
#include "app/shelf/diagnostics/LoadTimeProfiler.h"

#include "app/core/log/AppLog.h"
#include "app/core/time/ExtendedTime.h"
#include "engine/scene/Loop.h"

namespace Corvid {
namespace {
struct LoadTimer {
  double Begun = ExtendedTime::GetRealtimeSinceStartupTMP(), Last = Begun;

  void LogSplit(std::string_view section, std::string_view label) {
    const double now = ExtendedTime::GetRealtimeSinceStartupTMP();
    // The exchange yields the previous split and stores the new one. Begun at 10, marked at 12 and
    // stopped at 15, the last line reads 3.000, 5.000, 15.000.
    AppLog::Log(fmt::format("[LoadTime],{0},{1},{2:.3f},{3:.3f},{4:.3f}", section, label,
                            now - std::exchange(Last, now), now - Begun, now));
  }
};
std::map<std::string, LoadTimer> timers;
const bool loadTimeProfilerJoined = Loop::AfterManagers([] { timers.clear(); });
}  // namespace

void LoadTimeProfiler::Start(const std::string& section) {
  if (timers.contains(section))
    return AppLog::LogWarning("[LoadTime] Trying to start timer more than once : " + section);
  timers[section].LogSplit(section, "START");
}

void LoadTimeProfiler::Stop(const std::string& section) {
  if (!timers.contains(section))
    return AppLog::LogWarning("[LoadTime] Trying to stop timer that isn't started : " + section);
  // Takes the timer out of the map, so the section can be started again.
  timers.extract(section).mapped().LogSplit(section, "STOP");
}

void LoadTimeProfiler::Mark(std::string_view label) {
  for (auto& [section, timer] : timers) timer.LogSplit(section, label);
}
}  // namespace Corvid
