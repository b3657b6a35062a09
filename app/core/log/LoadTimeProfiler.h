// LoadTimeProfiler: a stopwatch for named sections that writes its times to the log.
#pragma once
#include "app/Corvid.h"

namespace Corvid {
class LoadTimeProfiler {
 public:
  static void Start(const std::string& section);
  static void Stop(const std::string& section);
  // A line for each section that runs.
  static void Mark(std::string_view label);
};
}  // namespace Corvid
