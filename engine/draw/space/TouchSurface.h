// TouchSurface: a shape in space that rays meet.
#pragma once
#include "engine/draw/space/Geometry.h"
#include "engine/scene/Component.h"

namespace Engine {
class TouchSurface final : public Component {
 public:
  struct Hit {
    Ref<TouchSurface> Surface;
    Vector3 At;
    double Distance;
    Vector2 Texel;  // 0 to 1 across its picture, from the lower left corner
  };
  // All active ones that the ray meets this near, the nearest first.
  static std::vector<Hit> Cast(const Ray& ray, double distance);

  // Unset: that of its object's mesh.
  std::shared_ptr<Geometry> Shape;

  // In the world. While its object is inactive they are at its place, without extent.
  Bounds GetBounds() const;

 private:
  void Enlist() override;
  std::shared_ptr<Geometry> FindShape() const;
};
}  // namespace Engine
