// Camera: a layer of the picture. Canvases name theirs, and cameras of a higher order draw theirs on top.
#pragma once
#include "engine/scene/Component.h"

namespace Engine {
class Camera : public Component {
 public:
  // Shows every canvas that names no camera. Always there; its order is 10.
  static Ref<Camera> Main();

  // Fractions count.
  double GetOrder() const { return order; }
  void SetOrder(double value);

 private:
  void OnSwitched() override;

  double order = 0;
};
}  // namespace Engine
