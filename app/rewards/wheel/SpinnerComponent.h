// SpinnerComponent: turns the wheel until a place stands on top.
#pragma once
#include "app/Corvid.h"
#include "engine/motion/Motion.h"
#include "engine/scene/Component.h"

namespace Corvid {
class SpinnerComponent final : public Component {
 public:
  static constexpr double TimeToSpinSeconds = 5;

  // Ends when the wheel stands still, or is hidden. The places lie clockwise from the top.
  Task<> StartSpinWheel(int prizeIndex, int placeCount);
  bool IsSpinning() const { return spinning; }

 private:
  Task<> Spin(double end);

  Ref<SceneObject> spinner;
  Motion spin{TimeToSpinSeconds};
  double angle = 0;  // where the wheel stands still, or will
  bool spinning = false;
};
}  // namespace Corvid
