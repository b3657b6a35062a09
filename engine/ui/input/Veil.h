// Veil: marks what lies over the screen without barring it, such as a short message. A tap elsewhere clicks
// it too, which should put it away, once it has done what it was meant for: nothing that follows can take
// that tap.
#pragma once
#include <vector>

#include "engine/scene/Component.h"

namespace Engine {
class Veil final : public Component {
 public:
  static std::vector<Ref<SceneObject>> GetShown();

 private:
  void Enlist() override;
};
}  // namespace Engine
