// ExtendedTime: real seconds since the app started, whatever is done to the device's clock.
#pragma once
#include "app/Corvid.h"

namespace Corvid {
class ExtendedTime {
 public:
  // As the frame began.
  static double GetRealtimeSinceStartup() { return RealTime(); }
  // By a stopwatch, which goes on within a frame too: for measuring.
  static double GetRealtimeSinceStartupTMP();
};
}  // namespace Corvid
