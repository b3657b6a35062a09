// Light: tints the meshes that it reaches. Several add up; a mesh that none reaches keeps its own colours.
#pragma once
#include "engine/base/math/Color.h"
#include "engine/draw/space/Reach.h"

namespace Engine {
class Light final : public Reach {
 public:
  // The colour that all lights together give this object.
  static Color On(const SceneObject& object);

  Color GetColor() const { return color; }
  void SetColor(const Color& value);
  double GetIntensity() const { return intensity; }
  void SetIntensity(double value);
  // How far the light reaches, growing weaker. 0 means everywhere alike.
  double GetRange() const { return range; }
  void SetRange(double value);

 private:
  void Enlist() override;

  Color color;
  double intensity = 1, range = 0;
};
}  // namespace Engine
