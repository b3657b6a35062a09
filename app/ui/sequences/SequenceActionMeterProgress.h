// SequenceActionMeterProgress: a step that fills a meter from where it was to where it is.
#pragma once
#include "app/Corvid.h"
#include "app/ui/sequences/ProgressValue.h"
#include "app/ui/sequences/SequenceAction.h"

namespace Corvid {
class ComplexMeter;

class SequenceActionMeterProgress : public SequenceAction {
 public:
  // Shows the previous value until the step runs.
  void Init(ProgressValue value);
  void UpdateCompletion(double pct);

  bool Iterate() override;

 protected:
  Task<bool> ExecuteInternal() override;
  void CancelInternal() override { UpdateCompletion(1); }

 private:
  Ref<ComplexMeter> meter;
  double time = 1;  // real seconds
  std::optional<ProgressValue> progress;
  double completion = 0;
};
}  // namespace Corvid
