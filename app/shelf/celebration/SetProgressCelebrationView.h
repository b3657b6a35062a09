// SetProgressCelebrationView: the panel of one variant in a CelebrationSummarySequence: its names, a meter
// that runs from the count before the grant to that after it, and the way to its set.
#pragma once
#include "app/Corvid.h"
#include "app/rewards/celebration/SetProgressNavigateButton.h"

namespace Corvid {
class ComplexMeter;

class SetProgressCelebrationView final : public SetProgressNavigateButton {
 public:
  void Init(std::shared_ptr<VariantProgressModel> progress);
  // Shows the count so far along the change, from 0 to 1. A complete set is reported whenever it is shown.
  void UpdateCompletion(double pct);

  void AnimateMeter(double seconds);
  void StopCounter() { counter.Stop(); }
  void CompleteMeterAnimation();

 private:
  Task<> Count(double seconds);
  void ShowPlainly(int count, double share);

  Ref<Text> title, subTitle;
  Ref<ComplexMeter> meter;
  // These show the progress where there is no meter. The bar is authored as wide as it gets.
  Ref<Text> completeCount, completePercent;
  Ref<Rectangle> completeMeter;

  std::optional<double> meterSize;
  Routine counter{this};
};
}  // namespace Corvid
