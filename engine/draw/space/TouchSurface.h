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
  // All active surfaces that the ray meets within this distance, the nearest first.
  static std::vector<Hit> Cast(const Ray& ray, double distance);

  // When this is unset, the shape is that of the mesh on the same object.
  std::shared_ptr<Geometry> Shape;

  // The bounds in the world. While the object is inactive they are at its place, without extent.
  Bounds GetBounds() const;

 private:
  void Enlist() override;
  std::shared_ptr<Geometry> FindShape() const;
};
}  // namespace Engine
