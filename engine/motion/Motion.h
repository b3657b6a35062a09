// Motion: how long something moves, and how it gathers and loses speed. The theme has them by name.
#pragma once
#include <array>

#include "engine/base/records/Json.h"

namespace Engine {
class Reading;

struct Motion {
  double Seconds = 0;
  std::array<double, 4> Curve{0, 0, 1, 1};  // a cubic from 0, 0 to 1, 1 by its two control points

  // How far along something is after this share of the time.
  double At(double share) const;
  // How far along something is after so many seconds. A motion that takes no time is over at once.
  double After(double passed) const { return passed < Seconds ? At(passed / Seconds) : 1; }
};
void ReadValue(Motion& value, const Json& json, Reading& reading);  // by name, or seconds and curve
void WriteValue(const Motion& value, Json& json);
}  // namespace Engine
