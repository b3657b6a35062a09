/*
 * Spreads one value over a row of cloned pips. A change of value or step count, or the creation,
 * runs InitPips, which fits the number of pips and then places, fills and shows each.
 */
#include "app/shelf/widgets/SteppedMeter.h"

#include "app/ui/kit/Meter.h"
#include "engine/scene/ComponentTable.h"
#include "engine/ui/layout/Rectangle.h"

namespace Corvid {

COMPONENT(SteppedMeterPip, FIELD(meter))
COMPONENT(SteppedMeter, FIELD(pipTemplate), FIELD(spacing), STATE(stepCount, SetStepCount), FIELD(fullStep),
          STATE(value, SetValue), FIELD(pips))

void SteppedMeterPip::SetValue(double pct, bool fullStep) {
  static constexpr double TINY = 1e-6;  // three fifths times five may fall short of three
  meter->SetValue(pct >= 1 - TINY ? 1 : fullStep || pct < TINY ? 0 : pct);
}

void SteppedMeter::SetValue(double pct) {
  value = pct;
  InitPips();
}

void SteppedMeter::SetStepCount(int count) {
  stepCount = count;
  InitPips();
}

// Pips are placed by anchors and offsets alone, so that they follow any width.
static void Place(const Ref<Rectangle>& pip, int index, int count, double spacing) {
  const double from = double(index) / count, to = double(index + 1) / count;
  pip->SetAnchorMin({from, 0});
  pip->SetAnchorMax({to, 1});
  // With 4 pips and a spacing of 12, pip 0 ends 9 before its anchor and pip 1 begins 3 after it: a
  // gap of 12, while the outer edges of the row stay flush.
  pip->SetOffsetMin({spacing * from, 0});
  pip->SetOffsetMax({spacing * (to - 1), 0});
}

void SteppedMeter::InitPips() {
  const int count = std::max(stepCount, 0);
  for (; int(pips.size()) > count; pips.pop_back()) pips.back().Destroy();
  while (int(pips.size()) < count) pips.push_back(Clone(pipTemplate));
  pipTemplate.Show(false);
  for (int i = 0; i < count; ++i) {
    Place(Rectangle::Of(*pips[i]->GetObject()), i, count, spacing);
    // A value of 0.5 over 5 pips hands out 2.5, 1.5, 0.5, -0.5 and -1.5: two full, one half, two
    // empty. With fullStep the half one is empty too.
    pips[i]->SetValue(value * count - i, fullStep);
    pips[i].Show();
  }
}
}  // namespace Corvid
