/*
 * Reads and writes a motion by its table of fields, and evaluates its curve: a cubic Bézier from
 * (0, 0) to (1, 1) with two control points, stored as x, y, x, y.
 */
#include "engine/motion/Motion.h"

#include "engine/base/records/FieldList.h"

namespace Engine {
RECORD(Motion, FIELD(Seconds, "seconds"), FIELD(Curve, "curve"))

void ReadValue(Motion& value, const Json& json, Reading& reading) {
  const Json* found = reading.Named("motion", json);
  if (!found || !found->is_object()) return;
  TableOf<Motion>().Read(&value, found->get_object(), reading);
}
void WriteValue(const Motion& value, Json& json) {
  TableOf<Motion>().Write(&value, json);
}

double Motion::At(double share) const {
  if (share <= 0 || share >= 1) return share <= 0 ? 0 : 1;
  const auto cubic = [](double first, double second, double t) {
    const double rest = 1 - t;
    return 3 * rest * rest * t * first + 3 * rest * t * t * second + t * t * t;
  };
  // Finds the t whose x is `share` by halving, to within 2^-24. This needs an x that rises with t.
  double low = 0, high = 1;
  for (int step = 0; step < 24; ++step) {
    const double middle = (low + high) / 2;
    (cubic(Curve[0], Curve[2], middle) < share ? low : high) = middle;
  }
  return cubic(Curve[1], Curve[3], low);
}
}  // namespace Engine
