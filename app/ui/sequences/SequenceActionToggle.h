// SequenceActionToggle: a step that may be left out.
#pragma once
#include "app/Corvid.h"
#include "app/ui/sequences/SequenceAction.h"

namespace Corvid {
class SequenceActionToggle : public SequenceAction {
 public:
  bool IsActive = true;  // whether the step is run

  bool Iterate() override;
  void Cleanup() override;

 protected:
  Task<bool> ExecuteInternal() override;
  void CancelInternal() override;

 private:
  Ref<SequenceAction> action;
};
}  // namespace Corvid
