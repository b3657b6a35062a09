/*
 * Decides which objects a camera or light applies to: an object must pass both the root and the
 * layers. Changes are noted, so that the picture follows.
 */
#include "engine/draw/space/Reach.h"

#include "engine/draw/Shown.h"
#include "engine/scene/ComponentTable.h"
#include "engine/scene/SceneObject.h"

namespace Engine {
COMPONENT(Layer, PROPERTY(Name))
COMPONENT(Reach, PROPERTY(Layers), FIELD(root))

std::string Layer::Of(const SceneObject& object) {
  const Ref<Layer> layer = object.GetAbove<Layer>(Inactive::Too);
  return layer ? layer->name : "";
}

void Layer::SetName(std::string value) {
  SetShown(name, std::move(value));
}

void Reach::SetLayers(std::vector<std::string> value) {
  SetShown(layers, std::move(value));
}

void Reach::SetRoot(const Ref<SceneObject>& value) {
  SetShown(root, value);
}

bool Reach::Reaches(const SceneObject& object) const {
  // A root that was set but is gone reaches nothing, rather than everything.
  if (root.WasSet() && !(root && object.IsBelow(*root))) return false;
  // An empty list lets every layer through.
  return layers.empty() || std::ranges::count(layers, Layer::Of(object)) > 0;
}

void Reach::OnSwitched() {
  NoteChange();
}
}  // namespace Engine
