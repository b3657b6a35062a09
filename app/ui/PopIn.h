// PopIn: how a popup, a tooltip or a menu comes and goes: it grows a little, or rises, while all fades in.
#pragma once
#include "engine/base/Vector.h"
#include "engine/scene/SceneObject.h"

namespace Corvid {
class PopIn : public Engine::Component {
 public:
  void OnEnabled() override;
  void OnDisabled() override;
  // Leaves, and is destroyed.
  void Close();

 private:
  Engine::Task<> Arrive();
  Engine::Task<> Leave();
  Engine::Task<> Move(std::string motion, double from, double to);
  void ShowAt(double share);

  Engine::Ref<Engine::SceneObject> box;  // what grows
  bool rises = false;                    // from below its lower edge, at its full size
  double stay = 0;                       // seconds after which it leaves by itself; 0: it stays
  double shown = 0;                      // 1 is all there
  std::optional<Engine::Vector2> place;  // of what rises, when it is there
  bool isLeaving = false;
};
}  // namespace Corvid
