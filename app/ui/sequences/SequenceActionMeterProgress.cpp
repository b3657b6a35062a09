/*
 * Fills a meter from a previous value to a newer one by the real clock. Init draws the start, the
 * running task raises a shared completion share, and a tap or a cancel sets that share to 1, which
 * also ends the task's loop.
 */
#include "app/ui/sequences/SequenceActionMeterProgress.h"

#include "app/ui/kit/Meter.h"
#include "app/ui/widgets/figures/ComplexMeter.h"
#include "engine/scene/ComponentTable.h"

namespace Corvid {

COMPONENT(SequenceActionMeterProgress, FIELD(meter), FIELD(time), BASE(SequenceAction))

void SequenceActionMeterProgress::Init(ProgressValue value) {
  progress = value;
  UpdateCompletion(0);
}

void SequenceActionMeterProgress::UpdateCompletion(double pct) {
  completion = pct;
  if (!progress || !meter) return;
  // With Previous 10, a change of 10 and Total 40, half way reaches 15: the count is 15, the fill
  // 0.375 and the won part 0.125.
  const double reached = progress->Previous + pct * progress->GetChange();
  meter->SetCount(int(std::floor(reached)), progress->Total);
  meter->SetPercentComplete(progress->Total < 1 ? 0 : reached / progress->Total, "Sets/PERCENT_COMPLETE");
  if (progress->Total > 0)
    meter->GetMeter().Try(
        &Meter::SetWon, (std::min<double>(reached, progress->Total) - progress->Previous) / progress->Total);
}

Task<bool> SequenceActionMeterProgress::ExecuteInternal() {
  const double start = RealTime();
  while (progress && !IsCancelled() && completion < 1) {
    const double elapsed = RealTime() - start;
    UpdateCompletion(elapsed < time ? elapsed / time : 1);
    if (completion < 1) co_await NextFrame();
  }
  co_return true;
}

bool SequenceActionMeterProgress::Iterate() {
  // A tap before the end is used up by the jump; a later one goes to the base class.
  if (!progress || completion >= 1) return SequenceAction::Iterate();
  UpdateCompletion(1);
  return true;
}
}  // namespace Corvid
