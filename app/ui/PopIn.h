// PopIn: how a popup or a tooltip comes and goes: it grows a little while its ground fades in.
#pragma once
#include "engine/scene/SceneObject.h"

namespace Corvid {
class PopIn : public Engine::Component {
 public:
  void OnEnabled() override;
  // Leaves, and is destroyed.
  void Close();

 private:
  Engine::Task<> Leave();

  Engine::Ref<Engine::SceneObject> box;  // what grows
  bool isLeaving = false;
};
}  // namespace Corvid
