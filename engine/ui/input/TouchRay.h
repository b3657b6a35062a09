// TouchRay: passes touches on to the surfaces that its camera sees, also while that is disabled. They count
// as lying beneath the canvases of the camera's order, and above those of a lower one.
#pragma once
#include "engine/base/math/Vector.h"
#include "engine/scene/Component.h"

namespace Engine {
class Camera;

class TouchRay : public Component {
 public:
  // The active rays that have a camera.
  static std::vector<Ref<TouchRay>> GetAll();

  // When no camera is set, it is the one on the ray's own object.
  Ref<Camera> GetCamera() const;
  void SetCamera(const Ref<Camera>& value) { camera = value; }

  // What lies under this pixel of the screen, the nearest first.
  virtual std::vector<Ref<SceneObject>> Find(Vector2 pixel) const;

 private:
  void Enlist() override;

  Ref<Camera> camera;
};
}  // namespace Engine
