// VetoEvent: asks its listeners before something is done, and any of them may forbid it.
#pragma once
#include "app/Corvid.h"

namespace Corvid {
struct VetoEventBaseArg {
  bool Allow = true;
  void Block() { Allow = false; }
};

template <std::derived_from<VetoEventBaseArg> T = VetoEventBaseArg>
class VetoEvent {
 public:
  Engine::Event<T&> TheVetoEvent;

  bool ShouldAllowEvent(T argument = {}) const {
    if (!TheVetoEvent.HasListeners()) return true;
    TheVetoEvent.Raise(argument);
    return argument.Allow;
  }
};
}  // namespace Corvid
