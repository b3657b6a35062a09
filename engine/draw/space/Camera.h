// Camera: a layer of the picture. Canvases name theirs, and cameras of a higher order draw theirs on top.
//
// With a field of view or a flat size it also shows the meshes in space, beneath its canvases; it looks along
// its own z. With a target it draws into that, not on the screen, and only when what it shows has changed;
// the first canvas that names it then fills the picture, however that stands or is turned.
#pragma once
#include "engine/base/math/Ray.h"
#include "engine/draw/space/Reach.h"

namespace Engine {
class TargetTexture;
struct Lens;

class Camera : public Reach {
 public:
  // Shows every canvas that names no camera. Always there; its order is 10.
  static Ref<Camera> Main();
  // The active ones that see space or have a target, the lowest first.
  static std::vector<Ref<Camera>> GetSpecial();

  // Fractions count.
  double GetOrder() const { return order; }
  void SetOrder(double value);

  // From its lower to its upper edge, in degrees; 0: it has none.
  double GetFieldOfView() const { return fieldOfView; }
  void SetFieldOfView(double value);
  // Half the height that it sees, without perspective; 0: it has none.
  double GetFlatSize() const { return flatSize; }
  void SetFlatSize(double value);
  bool SeesSpace() const { return fieldOfView > 0 || flatSize > 0; }
  // A triangle that reaches nearer or farther isn't drawn.
  double GetNear() const { return nearest; }
  void SetNear(double value);
  double GetFar() const { return farthest; }
  void SetFar(double value);

  const std::shared_ptr<TargetTexture>& GetTarget() const { return target; }
  void SetTarget(std::shared_ptr<TargetTexture> value);
  // Draws into its target now, even while it is disabled or there is no window.
  void DrawOnce();

  // Of its target, else of the screen. All of these hold while it is disabled too.
  Vector2 GetPixels() const;
  double GetAspect() const;
  // The pixel where a point of the world is seen, and as z how far ahead it lies.
  Vector3 ToScreen(Vector3 point) const;
  Engine::Ray Ray(Vector2 pixel) const;
  Lens GetLens() const;

  // What only the interface knows.
  static inline Vector2 (*ScreenPixels)() = nullptr;
  static inline double (*PixelsPerUnit)() = nullptr;
  static inline void (*DrawTarget)(const Camera& camera) = nullptr;

 private:
  void Enlist() override;

  double order = 0, fieldOfView = 0, flatSize = 0, nearest = 0.01, farthest = 1000;
  std::shared_ptr<TargetTexture> target;
};
}  // namespace Engine
