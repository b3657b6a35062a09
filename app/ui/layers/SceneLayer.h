// SceneLayer: something that is put on a layered scene for a while. With a camera of its own it is drawn at
// its offset from the scene's main camera; without one it is a rectangle, laid over the scene's overlay area.
//
//   "SceneLayer": { "layerCamera": "Camera", "offset": -2, "objectLayer": "Background" }
#pragma once
#include "app/Corvid.h"
#include "engine/scene/Component.h"

namespace Engine {
class Layer;
class Reach;
}  // namespace Engine

namespace Corvid {
enum class LayerOptions { Default = 0, Foreground = 14, MiddleGround = 15, Background = 16 };
BOOST_DESCRIBE_ENUM(LayerOptions, Default, Foreground, MiddleGround, Background)

class SceneLayer final : public Component {
 public:
  static constexpr const char* LAYER_FOREGROUND = "RC_Foreground";
  static constexpr const char* LAYER_MIDDLEGROUND = "RC_Middleground";
  static constexpr const char* LAYER_BACKGROUND = "RC_Background";

  // The render layer that its objects go to, and that its cameras and lights keep to.
  LayerOptions ObjectLayer = LayerOptions::Default;

  int GetOffset() const { return offset; }
  bool IsOverlay() const { return !layerCamera.WasSet(); }

  void StoreParent();
  // Takes the layer off its scene: its camera goes off, and its render layers are as they were. A layer
  // without a parent to go back to is destroyed.
  void ReturnToParent();
  // Gives the layer's camera its order, and switches it on.
  void SetDepth(double depth);
  void SetLayerRenderingEnabled(bool enabled) { Show(enabled); }

  // Call it again for objects that were put into the layer after its creation.
  void UpdateObjectLayers();
  void ResetObjectLayers();

 private:
  void OnCreated() override;
  void SetObjectLayer(const Ref<SceneObject>& object, const std::string& name);

  int offset = 0;  // a larger one is drawn later
  Ref<Camera> layerCamera;
  bool disableCamera = false;  // even after it got its depth

  Ref<SceneObject> originalParent;
  bool isInitiated = false, depthSet = false;
  // Which render layers the objects, cameras and lights had when this layer was created.
  std::vector<std::pair<Ref<Layer>, std::string>> originalLayerLookup;
  std::vector<std::pair<Ref<Reach>, std::vector<std::string>>> reachLayerLookup;  // of cameras and lights
};
}  // namespace Corvid
