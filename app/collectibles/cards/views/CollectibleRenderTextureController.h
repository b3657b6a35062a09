// CollectibleRenderTextureController: draws one canvas of a card into a texture for its meshes, and carries
// touches on the mesh back into the canvas.
#pragma once
#include "app/Corvid.h"
#include "app/ui/input/IInteractableTriggered.h"
#include "engine/base/Latest.h"

namespace Engine {
class Mesh;
class TargetTexture;
class TouchSurface;
}  // namespace Engine

namespace Corvid {
class CollectibleRenderTextureController final : public Component, public IInteractableTriggered {
 public:
  static constexpr int WIDTH = 736, HEIGHT = 1024;  // in pixels, at scale 1

  // Raised for each new texture.
  Engine::Event<const std::shared_ptr<Texture>&> OnTextureUpdated;
  // The texture is there from the first enabling on.
  const std::shared_ptr<TargetTexture>& GetTexture() const { return renderTexture; }
  void SetScale(double value);
  // Gives the texture back, and forgets the screen's camera. A new texture is made at the next enabling.
  void Cleanup();

  Ref<Camera> GetCamera() const { return camera; }
  Ref<Canvas> GetCanvas() const { return canvas; }
  // Puts the canvas's camera before all others for a moment.
  void ActivateCamera() { Forget(KeepCameraInFront(activation.Begin())); }

  void SetClickthroughs(bool state);
  // The camera through which touches on the screen become rays. It is switched off, as it never draws.
  Ref<Camera> GetRaycastCamera() const { return raycastCamera; }
  void SetRaycastCamera(const Ref<Camera>& value);
  ForwardedInput OnInputEvent(const PointerEvent& event, InteractableInputType input,
                              FindHandler find) override;

  void OnCreated() override;
  void OnEnabled() override;
  void OnDisabled() override;

 private:
  void CreateTexture();
  void ApplyRenderTexture();
  Task<> KeepCameraInFront(Latest::Run run);
  std::optional<Vector2> FindPixel(Vector2 onScreen) const;

  Ref<Canvas> canvas;
  Ref<Camera> camera;
  Ref<TouchSurface> collider;
  double scale = 1;
  std::vector<Ref<Mesh>> renderers;
  std::vector<Ref<Picture>> rawImages;

  std::shared_ptr<TargetTexture> renderTexture;
  Ref<Camera> raycastCamera;
  Vector2 lastPosition, pressPoint;  // in the texture
  Latest activation;
  bool allowClickthrough = false;
};
}  // namespace Corvid
