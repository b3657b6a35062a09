// LoadTimeProfiler: a stopwatch for named sections that writes its times to the log. Ready for finding out
// where a start loses its time.
#pragma once
#include "app/Corvid.h"

namespace Corvid {
class LoadTimeProfiler {
 public:
  static void Start(const std::string& section);
  static void Stop(const std::string& section);
  // Logs a line for each section that is running.
  static void Mark(std::string_view label);
};
}  // namespace Corvid
