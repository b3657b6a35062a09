// SequenceActionGroup: steps side by side. One tap skips them all.
#pragma once
#include "app/Corvid.h"
#include "app/ui/sequences/SequenceAction.h"

namespace Corvid {
class SequenceActionGroup : public SequenceAction {
 public:
  bool Iterate() override;
  void Cleanup() override;

 protected:
  Task<bool> ExecuteInternal() override;
  void CancelInternal() override;

 private:
  std::vector<Ref<SequenceAction>> actions;
  Task<> running;
};
}  // namespace Corvid
