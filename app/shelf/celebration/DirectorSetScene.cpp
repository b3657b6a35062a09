/*
 * Gives objects that come from templates their place on the shared stage: the layer of the wanted
 * name or, failing that, one of two roots chosen by whether the object has a Rectangle.
 */
#include "app/shelf/celebration/DirectorSetScene.h"

#include <fmt/format.h>

#include "app/shelf/celebration/DirectorSetSequenceGroup.h"
#include "engine/scene/ComponentTable.h"
#include "engine/ui/layout/Rectangle.h"

namespace Corvid {

COMPONENT(DirectorSetScene, FIELD(worldRoot), FIELD(uiRoot), FIELD(layerMap))

void DirectorSetScene::AttatchToLayer(const Ref<SceneObject>& object, const std::string& key) const {
  // A scene without a layer map is treated like one that lacks the layer.
  if (layerMap && layerMap->GetLookup().contains(key))
    return object->SetParent(layerMap->GetLookup().at(key), Keep::World);
  Log(LogLevel::Error, fmt::format("Could not find layer [{0}]!", key), this);
  object->SetParent(GetAttachRoot(object), Keep::World);
}

Ref<SceneObject> DirectorSetScene::GetAttachRoot(const Ref<SceneObject>& object) const {
  return object->Get<Rectangle>() ? uiRoot : worldRoot;
}
}  // namespace Corvid
