/*
 * Eases a number towards its end in real time. GoTo notes where and when it starts, Step blends
 * from there by the theme's motion, and the last step lands exactly on the end.
 */
#include "engine/ui/controls/Glide.h"

#include "engine/base/Time.h"
#include "engine/base/math/Vector.h"
#include "engine/ui/Theme.h"

namespace Engine {
void Glide::Put(double value) {
  shown = end = value;
  isMoving = false;
}

void Glide::GoTo(double value) {
  if (end == value) return;
  from = shown;
  end = value;
  began = RealTime();
  isMoving = true;
}

bool Glide::Step() {
  if (!isMoving) return false;
  const double passed = RealTime() - began;
  const Motion pace = Theme::GetMotion(motion);
  isMoving = passed < pace.Seconds;
  shown = isMoving ? Mix(from, end, pace.After(passed)) : end;
  return true;
}
}  // namespace Engine
