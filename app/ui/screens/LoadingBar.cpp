/*
 * Moves the shown value to the target over lerpDuration while the bar is active, and at once while
 * it isn't.
 */
#include "app/ui/screens/LoadingBar.h"

#include "engine/motion/Animate.h"
#include "engine/scene/ComponentTable.h"
#include "engine/ui/Picture.h"
#include "engine/ui/Text.h"

namespace Corvid {
COMPONENT(LoadingBar, FIELD(fill), FIELD(percent), FIELD(lerpDuration), FIELD(suffix))

void LoadingBar::SetPercent(double value) {
  completionPercent = value;
  if (IsActive())
    lerpRoutine.Start(&LoadingBar::RunToTarget);
  else
    UpdateDisplay(value);
}

Task<> LoadingBar::RunToTarget() {
  // The start is what shows now, so a new target in mid-run causes no jump.
  co_await Animate(lerpDuration, Ease::Type::Linear, [this, start = displayedPercent](double step) {
    UpdateDisplay(std::lerp(start, completionPercent, step));
  });
}

void LoadingBar::UpdateDisplay(double pct) {
  static constexpr double TINY = 1e-9;  // 0.29 * 100 falls just short of 29
  displayedPercent = std::clamp(pct, 0.0, 1.0);
  fill.Try(&Picture::SetFill, displayedPercent);
  // Cut off, not rounded: 0.999 shows as 99, and 100 appears only when loading is complete.
  if (percent) percent->SetText(std::to_string(int(displayedPercent * 100 + TINY)) + suffix);
}
}  // namespace Corvid
