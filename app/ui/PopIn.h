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
  Engine::Task<> Arrive();
  Engine::Task<> Leave();

  Engine::Ref<Engine::SceneObject> box;  // what grows
  double stay = 0;                       // seconds after which it leaves by itself; 0: it stays
  bool isLeaving = false;
};
}  // namespace Corvid
