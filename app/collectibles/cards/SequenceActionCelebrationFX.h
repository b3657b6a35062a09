// SequenceActionCelebrationFX: a step that plays a card's celebration effect.
#pragma once
#include "app/Corvid.h"
#include "app/ui/sequences/SequenceAction.h"

namespace Corvid {
class CollectibleController;

class SequenceActionCelebrationFX : public SequenceAction {
 public:
  // Call this before the step runs. Without a card the step ends at once and reports false.
  void Init(const Ref<CollectibleController>& controller) { cc = controller; }
  void StopFX();

  bool Iterate() override;
  void Cleanup() override;

 protected:
  Task<bool> ExecuteInternal() override;
  void CancelInternal() override { StopFX(); }

 private:
  bool show = true;
  Ref<CollectibleController> cc;
  // Set when ExecuteInternal is through, whether or not anything played. Iterate goes by it.
  bool fxComplete = false;
};
}  // namespace Corvid
