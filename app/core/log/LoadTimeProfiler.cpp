/*
 * Times named sections and logs each split as a line of comma-separated values. Start puts a timer
 * into a map under the section's name, Mark logs a split for all that run, and Stop takes the
 * timer out, so the name can be used again. No lock guards the map, so the calls must come from
 * one thread.
 */
#include "app/core/log/LoadTimeProfiler.h"

#include "app/core/log/AppLog.h"
#include "engine/scene/Loop.h"

namespace Corvid {
namespace {
// Not by the engine's clocks, which stand still within a frame.
using Watch = std::chrono::steady_clock;
using Seconds = std::chrono::duration<double>;

struct LoadTimer {
  Watch::time_point Begun = Watch::now(), Last = Begun;

  void LogSplit(std::string_view section, std::string_view label) {
    const Watch::time_point now = Watch::now();
    // The numbers are the time since the last split, since the start, and the engine's clock. With
    // a mark at 2 seconds and a stop at 5, the stop logs 3.000 and 5.000.
    AppLog::Log(fmt::format("[LoadTime],{0},{1},{2:.3f},{3:.3f},{4:.3f}", section, label,
                            Seconds(now - std::exchange(Last, now)).count(), Seconds(now - Begun).count(),
                            RealTime()));
  }
};
std::map<std::string, LoadTimer> timers;
const bool joined = Loop::AfterManagers([] { timers.clear(); });
}  // namespace

void LoadTimeProfiler::Start(const std::string& section) {
  if (timers.contains(section))
    return AppLog::LogWarning("[LoadTime] Trying to start timer more than once : " + section);
  timers[section].LogSplit(section, "START");
}

void LoadTimeProfiler::Stop(const std::string& section) {
  if (!timers.contains(section))
    return AppLog::LogWarning("[LoadTime] Trying to stop timer that isn't started : " + section);
  timers.extract(section).mapped().LogSplit(section, "STOP");
}

void LoadTimeProfiler::Mark(std::string_view label) {
  for (auto& [section, timer] : timers) timer.LogSplit(section, label);
}
}  // namespace Corvid
