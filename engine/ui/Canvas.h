// Canvas: a layer of the interface. All canvases share one space; what is drawn on top, and touched first, is
// told by the order of their cameras, then by their own, then by the place in the tree.
#pragma once
#include "engine/ui/Part.h"

namespace Engine {
class Camera;

class Canvas final : public Part {
 public:
  // A canvas without an order or camera takes that of the canvas around it. The outermost one belongs to the
  // main camera and has order 0.
  int GetOrder() const;
  void SetOrder(int value);
  Ref<Camera> GetCamera() const;
  void SetCamera(const Ref<Camera>& value);

  // Tells whether the canvas was switched on or off. Its components stay active either way.
  Event<bool> Switched;
  // Whether this canvas and every one around it are on, and their objects active.
  bool IsShown() const;

  // The nearest canvas, on this object or above it.
  static Ref<Canvas> Of(const SceneObject& object);

 private:
  friend class Layers;
  void Join(Parts& parts) override { parts.OfCanvas = this; }
  void OnSwitched() override;

  std::optional<int> order;
  Ref<Camera> camera;
};
}  // namespace Engine
