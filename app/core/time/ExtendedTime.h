// ExtendedTime: real seconds since the app started, whatever is done to the device's clock.
#pragma once
#include "app/Corvid.h"

namespace Corvid {
class ExtendedTime {
 public:
  // The time at which the frame began.
  static double GetRealtimeSinceStartup() { return RealTime(); }
  // The time by a stopwatch, which goes on within a frame too. It is meant for measuring.
  static double GetRealtimeSinceStartupTMP();
};
}  // namespace Corvid
