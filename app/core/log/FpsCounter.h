// FpsCounter: writes the frame rate and the memory in use into the text beside it. It begins switched off.
#pragma once
#include "app/Corvid.h"
#include "engine/scene/Component.h"

namespace Corvid {
class FpsCounter : public Component {
 public:
  void OnCreated() override { SetEnabled(false); }
  void OnEnabled() override { Run(&FpsCounter::Count); }

 private:
  Task<> Count();

  std::string pattern = "{0}FPS [{1:0.#}MB]";
};
}  // namespace Corvid
