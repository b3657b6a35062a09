// SequenceActionTransition: base of steps that draw something by and by. One of them counts a number up.
#pragma once
#include "app/Corvid.h"
#include "app/ui/sequences/SequenceAction.h"
#include "engine/motion/Ease.h"

namespace Corvid {
class SequenceActionTransition : public SequenceAction {
 public:
  void CompleteTransition();
  bool Iterate() override;

 protected:
  // Gets the eased share of the way, which at last is exactly 1.
  virtual void UpdateProgress(double /*pctComplete*/) {}

  Task<bool> ExecuteInternal() override;
  void CancelInternal() override { CompleteTransition(); }

 private:
  double duration = 0;
  Ease::Type ease = Ease::Type::Linear;
  double timeRemaining = 0;
};

class SequenceActionIncrementCountTransition : public SequenceActionTransition {
 public:
  // Shows 0 until the step runs.
  void Init(double target);

 protected:
  void UpdateProgress(double pctComplete) override;

 private:
  Ref<Text> textField;
  int decimalCount = 0;
  bool setTextWithEvent = false;  // for labels that mirror this one
  double targetValue = 0;
};
}  // namespace Corvid
