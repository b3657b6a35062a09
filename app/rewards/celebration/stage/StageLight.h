// StageLight: the light behind what is celebrated. Animations turn it up and down, whatever its colour.
#pragma once
#include "app/Corvid.h"
#include "engine/base/math/Color.h"
#include "engine/scene/Component.h"

namespace Engine {
class Mesh;
class Particles;
}  // namespace Engine

namespace Corvid {
class StageLight final : public Component {
 public:
  Color GetColor() const { return color; }
  void SetColor(const Color& value);
  double GetStrength() const { return strength; }
  void SetStrength(double value);
  // Throws sparks in the light's colour, once.
  void Burst();

  void OnEnabled() override { ShowLight(); }

 private:
  void ShowLight();

  Ref<Mesh> mesh;
  Ref<Particles> sparks;
  Color color;
  double strength = 0;
};
}  // namespace Corvid
