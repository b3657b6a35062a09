// SequenceActionChain: steps one after another.
#pragma once
#include "app/Corvid.h"
#include "app/ui/sequences/SequenceAction.h"

namespace Corvid {
class SequenceActionChain : public SequenceAction {
 public:
  void SetActions(std::vector<Ref<SequenceAction>> steps) { actions = std::move(steps); }

  bool Iterate() override;
  void Cleanup() override;

 protected:
  Task<bool> ExecuteInternal() override;
  void CancelInternal() override;

 private:
  bool skipAllOnIterate = false;  // otherwise a tap skips the running step alone
  std::vector<Ref<SequenceAction>> actions;
  Ref<SequenceAction> activeAction;
};
}  // namespace Corvid
