/*
 * Lends a layer to a scene by moving its objects, cameras and lights onto one render layer and
 * switching its own camera. StoreParent must come before ReturnToParent, which needs the noted
 * parent to go back to. SetDepth turns the camera on in between, and ReturnToParent turns it off
 * and puts the noted render layers back.
 */
#include "app/ui/layers/SceneLayer.h"

#include "engine/draw/space/Camera.h"
#include "engine/scene/ComponentTable.h"
#include "engine/scene/SceneObject.h"

namespace Corvid {

COMPONENT(SceneLayer, FIELD(offset), FIELD(layerCamera), FIELD(ObjectLayer, "objectLayer"),
          FIELD(disableCamera))

void SceneLayer::OnCreated() {
  if (IsOverlay()) return;
  // SetDepth may have run before this, and then the camera must keep the state it got there.
  if (!depthSet) layerCamera->SetEnabled(false);
  if (ObjectLayer == LayerOptions::Default) return;
  UpdateObjectLayers();
  // Set only after the first pass: that pass notes the old layers, while later ones must not note
  // the names given here as if they were the old ones.
  isInitiated = true;
}

void SceneLayer::StoreParent() {
  originalParent = GetObject()->GetParent();
}

void SceneLayer::ReturnToParent() {
  if (!originalParent || originalParent->WasDestroyed()) return Destroy();
  ResetObjectLayers();
  depthSet = false;
  layerCamera.Try(&Camera::SetEnabled, false);
  GetObject()->SetParent(originalParent, Keep::Local);
}

void SceneLayer::SetDepth(double depth) {
  if (!layerCamera) return;
  layerCamera->SetOrder(depth);
  layerCamera->SetEnabled(!disableCamera);
  depthSet = true;
}

// ---- Render layers

void SceneLayer::UpdateObjectLayers() {
  if (ObjectLayer == LayerOptions::Default) return;
  // Default has returned above, so the last case stands for Background alone.
  const std::string name = ObjectLayer == LayerOptions::Foreground     ? LAYER_FOREGROUND
                           : ObjectLayer == LayerOptions::MiddleGround ? LAYER_MIDDLEGROUND
                                                                       : LAYER_BACKGROUND;
  SetObjectLayer(GetObject(), name);
  for (const Ref<Reach>& reach : GetObject()->GetAllBelow<Reach>(Inactive::Too)) {
    if (!isInitiated) reachLayerLookup.emplace_back(reach, reach->GetLayers());
    reach->SetLayers({name});
  }
}

// An object that names no layer stands on that of the object above it, which must be noted before it changes.
void SceneLayer::SetObjectLayer(const Ref<SceneObject>& object, const std::string& name) {
  const std::string inherited = Layer::Of(*object);
  object->GetOrAdd<Layer>()->SetName(inherited);
  for (const Ref<Layer>& layer : object->GetAllBelow<Layer>(Inactive::Too)) {
    if (!isInitiated) originalLayerLookup.emplace_back(layer, layer->GetName());
    layer->SetName(name);
  }
}

void SceneLayer::ResetObjectLayers() {
  for (const auto& [layer, name] : originalLayerLookup) layer.Try(&Layer::SetName, name);
  for (const auto& [reach, names] : reachLayerLookup) reach.Try(&Reach::SetLayers, names);
}
}  // namespace Corvid
