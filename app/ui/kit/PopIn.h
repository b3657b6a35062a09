// PopIn: how a popup, a tooltip or a toast comes and goes: it grows a little while all fades in.
#pragma once
#include "app/Corvid.h"
#include "engine/scene/SceneObject.h"

namespace Corvid {
class PopIn : public Component {
 public:
  void OnEnabled() override;
  void OnDisabled() override;
  // Plays the way out, then destroys its object.
  void Close();

 private:
  Task<> Arrive();
  Task<> Leave();
  Task<> Move(std::string motion, double from, double to);
  void ShowAt(double share);

  Ref<SceneObject> box;  // what grows
  double stay = 0;       // seconds after which it leaves by itself; 0: it stays
  double shown = 0;      // 1 is all there
  bool isLeaving = false;
};
}  // namespace Corvid
