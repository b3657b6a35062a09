// LayeredScene: the stage of a celebration. It has a main camera, and whoever plays on it attaches layers
// (SceneLayer.h), which follow that camera's order and are shown while it is.
//
//   "Stage":  { "LayeredScene": { "mainCamera": "Camera", "overlayAttach": "../Canvas/Overlays" },
//               "children": { "Camera": { "Camera": { "order": 60, "fieldOfView": 30, "root": ".." } } } },
//   "Canvas": { "Canvas": { "camera": "../Stage/Camera" }, "children": { "Overlays": {}, … } }
//
// The manager moves it far away in space, so canvases stand beside it, not below.
#pragma once
#include "app/Corvid.h"
#include "engine/base/math/Vector.h"
#include "engine/scene/Component.h"

namespace Corvid {
class SceneLayer;

class LayeredScene final : public Component {
 public:
  // Shows or hides the main camera, and with it all layers.
  void SetVisible(bool isVisible);
  void SetDepth(double depth);

  void AttachLayer(const Ref<SceneLayer>& layer);
  // The layer goes back to the parent that it came from.
  void RemoveLayer(const Ref<SceneLayer>& layer);

  double CalculateLayerDepth(const SceneLayer& layer) const;
  static Vector3 CalculatePosition(int index);

 private:
  void OnCreated() override;
  void OnFrame() override { RefreshCamera(); }
  void OnDestroyed() override;

  void AttachOverlay(SceneLayer& layer);
  void AttachWithCamera(SceneLayer& layer);
  void PositionLayers();
  void RefreshCamera();
  void RefreshDepth();
  void ApplyDepth(double depth);
  void RefreshRenderingEnabled();
  void SetRenderingEnabled(bool enabled);

  Ref<Camera> mainCamera;
  double depthOffset = 0;  // of the layers' cameras from the main one
  Ref<SceneObject> overlayAttach;

  std::vector<Ref<SceneLayer>> layers;
  std::optional<double> mainDepth;  // as the layers know it
  bool renderingEnabled = true;
};
}  // namespace Corvid
