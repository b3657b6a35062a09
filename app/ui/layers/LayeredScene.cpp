/*
 * Holds the layers attached to a scene and passes the main camera's order and visibility on to
 * them. The camera is the source: each frame RefreshCamera compares it with mainDepth and
 * renderingEnabled, the values last passed on, and tells the layers only about a difference.
 * Layers with a camera are lined up in space under the scene, while overlays are stretched over a
 * rectangle of their own. Both remember their old parent and return to it when removed.
 */
#include "app/ui/layers/LayeredScene.h"

#include "app/ui/layers/LayeredSceneManager.h"
#include "app/ui/layers/SceneLayer.h"
#include "app/ui/utilities/RectTransformExtensions.h"
#include "engine/draw/space/Camera.h"
#include "engine/scene/ComponentTable.h"
#include "engine/ui/layout/Rectangle.h"

namespace Corvid {

COMPONENT(LayeredScene, FIELD(mainCamera), FIELD(depthOffset), FIELD(overlayAttach), METHOD(SetVisible),
          METHOD(SetDepth))

void LayeredScene::OnCreated() {
  LayeredSceneManager::Create().Try(&LayeredSceneManager::Register, Ref<LayeredScene>(this));
  RefreshCamera();
}

void LayeredScene::OnDestroyed() {
  LayeredSceneManager::Instance().Try(&LayeredSceneManager::Deregister, Ref<LayeredScene>(this));
}

// ---- Layers

void LayeredScene::AttachLayer(const Ref<SceneLayer>& layer) {
  if (!layer) return;
  // A second attach would store this scene as the parent to return to.
  if (std::ranges::count(layers, layer)) return Log(LogLevel::Warning, "Layer already attached!", this);
  // The layer takes over the depth and visibility below, which OnCreated first reads from the
  // camera.
  EnsureCreated();
  // Layers that were destroyed without being removed leave empty references. They go only here, so
  // every loop over the layers has to check for them.
  std::erase_if(layers, [](const Ref<SceneLayer>& other) { return !other; });
  layers.push_back(layer);
  // Must come before the layer is moved, or its former parent would be lost.
  layer->StoreParent();
  layer->IsOverlay() ? AttachOverlay(*layer) : AttachWithCamera(*layer);
}

void LayeredScene::AttachOverlay(SceneLayer& layer) {
  if (!overlayAttach)
    return Log(LogLevel::Error, "Failed to attach overlay layer, no overlay attach found!", this);
  const Ref<Rectangle> rectangle = layer.GetObject()->Get<Rectangle>();
  if (!rectangle)
    return Log(LogLevel::Error, "Failed to attach overlay layer, no RectTransform found!", this);
  // Keep::Local leaves the old offsets in place, so the rectangle is reset before it is stretched.
  layer.GetObject()->SetParent(overlayAttach, Keep::Local);
  RectTransformExtensions::ResetRect(rectangle);
  RectTransformExtensions::Stretch(rectangle);
  layer.SetLayerRenderingEnabled(renderingEnabled);  // the layer may come from a hidden scene
}

void LayeredScene::AttachWithCamera(SceneLayer& layer) {
  layer.SetDepth(CalculateLayerDepth(layer));
  layer.SetLayerRenderingEnabled(renderingEnabled);
  const Ref<SceneObject> object = layer.GetObject();
  object->SetParent(GetObject(), Keep::Local);
  // The layer brings its local rotation and scale from its former parent; here it has to stand
  // straight and at full size.
  object->GetPlacement().SetLocalRotation({});
  object->GetPlacement().SetLocalScale({1, 1, 1});
  PositionLayers();
}

void LayeredScene::RemoveLayer(const Ref<SceneLayer>& layer) {
  // The others keep their places until the next layer with a camera is attached, which lines them
  // up anew.
  if (!std::erase(layers, layer)) return Log(LogLevel::Warning, "Layer not found!", this);
  layer.Try(&SceneLayer::ReturnToParent);
}

// An overlay counts as one of the layers, but stays over its own rectangle.
void LayeredScene::PositionLayers() {
  for (int i = 0; i < std::ssize(layers); ++i)
    if (layers[i] && !layers[i]->IsOverlay())
      layers[i]->GetObject()->GetPlacement().SetLocalPosition(CalculatePosition(i));
}

Vector3 LayeredScene::CalculatePosition(int index) {
  // Counting from 1 keeps the scene's own place free: index 0 stands one offset away, index 1 two.
  return {LayeredSceneManager::SCENE_OFFSET * (index + 1), 0, 0};
}

// ---- Following the main camera

void LayeredScene::SetVisible(bool isVisible) {
  if (!mainCamera) return;
  // The refresh right after it lets the layers follow at once rather than in the next frame.
  mainCamera->SetEnabled(isVisible);
  RefreshRenderingEnabled();
}

void LayeredScene::SetDepth(double depth) {
  if (!mainCamera) return;
  mainCamera->SetOrder(depth);
  RefreshDepth();
}

void LayeredScene::RefreshCamera() {
  if (!mainCamera) return;
  RefreshDepth();
  RefreshRenderingEnabled();
}

void LayeredScene::RefreshDepth() {
  // An empty mainDepth differs from any order, so the first call always applies it.
  if (mainDepth != mainCamera->GetOrder()) ApplyDepth(mainCamera->GetOrder());
}

void LayeredScene::ApplyDepth(double depth) {
  mainDepth = depth;
  for (const Ref<SceneLayer>& layer : layers)
    if (layer) layer->SetDepth(CalculateLayerDepth(*layer));
}

double LayeredScene::CalculateLayerDepth(const SceneLayer& layer) const {
  static constexpr double DEPTH_STEP = 0.005;
  // The steps are small so that layers stay close to their scene's order: with a main order of 60,
  // a depthOffset of 1 and an offset of 2 it is 61.01.
  return depthOffset + mainDepth.value_or(0) + layer.GetOffset() * DEPTH_STEP;
}

void LayeredScene::RefreshRenderingEnabled() {
  // Asks whether the camera is active, so layers also follow when something other than SetVisible
  // switches it.
  if (renderingEnabled != mainCamera->IsActive()) SetRenderingEnabled(mainCamera->IsActive());
}

void LayeredScene::SetRenderingEnabled(bool enabled) {
  renderingEnabled = enabled;
  // Goes through a copy, so that a layer which is attached or removed during the call can't upset
  // the loop.
  for (const Ref<SceneLayer>& layer : std::vector(layers))
    layer.Try(&SceneLayer::SetLayerRenderingEnabled, enabled);
  overlayAttach.Show(enabled);
}
}  // namespace Corvid
