// Camera: a layer of the picture. Canvases name theirs, and cameras of a higher order draw theirs on top.
//
// With a field of view or a flat size it also shows the meshes in space, beneath its canvases; it looks along
// its own z. With a target it draws into that, not on the screen, only when what it shows has changed, and
// only as large as a frame shows it: DrawOnce() draws all of it. The first canvas that names it then fills
// the picture, however that stands or is turned.
#pragma once
#include "engine/base/math/Ray.h"
#include "engine/draw/space/Reach.h"

namespace Engine {
class TargetTexture;
struct Lens;

class Camera : public Reach {
 public:
  // The camera that shows every canvas which names none. It is always there, and its order is 10.
  static Ref<Camera> Main();
  // The active cameras that see space or have a target, the lowest first.
  static std::vector<Ref<Camera>> GetSpecial();

  // The order may have a fraction.
  double GetOrder() const { return order; }
  void SetOrder(double value);

  // The angle from the lower to the upper edge, in degrees. 0 means that the camera has no perspective.
  double GetFieldOfView() const { return fieldOfView; }
  void SetFieldOfView(double value);
  // Half the height that the camera sees without perspective. 0 means that it has no flat size.
  double GetFlatSize() const { return flatSize; }
  void SetFlatSize(double value);
  bool SeesSpace() const { return fieldOfView > 0 || flatSize > 0; }
  // A triangle that reaches nearer or farther than this isn't drawn.
  double GetNear() const { return nearest; }
  void SetNear(double value);
  double GetFar() const { return farthest; }
  void SetFar(double value);

  const std::shared_ptr<TargetTexture>& GetTarget() const { return target; }
  void SetTarget(std::shared_ptr<TargetTexture> value);
  // Draws into the target now, even while the camera is disabled or there is no window.
  void DrawOnce();

  // The size of the target, or else of the screen. All of these hold while the camera is disabled too.
  Vector2 GetPixels() const;
  double GetAspect() const;
  // The pixel where a point of the world is seen. Its z is how far ahead of the camera the point lies.
  Vector3 ToScreen(Vector3 point) const;
  Engine::Ray Ray(Vector2 pixel) const;
  Lens GetLens() const;

  // What only the interface knows, and sets here.
  static inline Vector2 (*ScreenPixels)() = nullptr;
  static inline double (*PixelsPerUnit)() = nullptr;
  static inline void (*DrawTarget)(const Camera& camera) = nullptr;

 private:
  void Enlist() override;

  double order = 0, fieldOfView = 0, flatSize = 0, nearest = 0.01, farthest = 1000;
  std::shared_ptr<TargetTexture> target;
};
}  // namespace Engine
