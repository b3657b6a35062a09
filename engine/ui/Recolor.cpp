/*
 * Writes each listed field as JSON, swaps the colours found in it and reads the field back if any
 * was swapped. This covers every tree in the scenes and templates, and the change is noted once at
 * the end.
 */
#include "engine/ui/Recolor.h"

#include "engine/base/Changes.h"
#include "engine/base/records/Codec.h"
#include "engine/scene/Content.h"
#include "engine/scene/Scenes.h"
#include "engine/scene/TreeBuilder.h"

namespace Engine {
namespace {
// Finds colours by how a field is written, so also those inside a shape or a record.
class Recoloring {
 public:
  explicit Recoloring(const std::vector<ColorChange>& changes) {
    for (const ColorChange& change : changes) {
      Json from;
      // The same codec makes the key, which must come out as a string for get_string.
      Codec<Color>::Write(change.From, from);
      Codec<Color>::Write(change.To, replacements[from.get_string()]);
    }
  }

  void Apply(const SceneObject& node) const {
    // dynamic_cast to void* gives the start of the whole object, wherever the Component lies
    // within it.
    for (Component* component : TreeBuilder::ComponentsOf(node))
      if (const ComponentType* type = ComponentType::Of(*component))
        for (const Field& field : type->fields().Fields()) Apply(field, dynamic_cast<void*>(component));
    for (const SceneObject* child : TreeBuilder::ChildrenOf(node)) Apply(*child);
  }

 private:
  void Apply(const Field& field, void* owner) const {
    if (field.kind->relink) return;  // references can't be read back
    Json json;
    field.kind->write(field.In(owner), json);
    Reading reading;
    if (Replace(json)) field.kind->read(field.In(owner), json, reading);
  }

  // Tells whether the value held any of the colours.
  bool Replace(Json& json) const {
    // A replacement isn't looked up again, so changing A to B and B to A in one call swaps them.
    if (const Json* replacement = json.is_string() ? replacements.if_contains(json.get_string()) : nullptr) {
      json = *replacement;
      return true;
    }
    // The |= below doesn't stop at the first hit, so all items are visited.
    bool isChanged = false;
    if (auto* items = json.if_array())
      for (Json& item : *items) isChanged |= Replace(item);
    if (auto* members = json.if_object())
      for (auto& member : *members) isChanged |= Replace(member.value());
    return isChanged;
  }

  boost::json::object replacements;
};
}  // namespace

void Recolor(const std::vector<ColorChange>& changes) {
  const Recoloring recoloring(changes);
  for (const Ref<Scene>& scene : Scenes::GetAll())
    for (const Ref<SceneObject>& root : scene->GetRoots()) recoloring.Apply(*root);
  for (const Ref<SceneObject>& root : Content::GetTemplates()) recoloring.Apply(*root);
  NoteChange();
}
}  // namespace Engine
