// EnhanceableJunction, EnhanceableSwitch: a level that is led to one of several enhanceables, by a state.
#pragma once
#include "app/Corvid.h"
#include "app/ui/enhanceables/Enhanceable.h"

namespace Corvid {
class EnhanceableJunction : public Enhanceable {
 public:
  void SetState(int state);

  void RefreshLevel() override;
  void OnCreated() override;

 private:
  void DeactivateAll();

  std::vector<Ref<Enhanceable>> stateEnhanceables;
  Ref<Enhanceable> modeEnhanceable;
};

// Sets several junctions at once.
class EnhanceableSwitch : public Component {
 public:
  void SetState(int value);

  void OnCreated() override { SetState(state); }

 private:
  int state = 0;
  std::vector<Ref<EnhanceableJunction>> junctions;
};
}  // namespace Corvid
