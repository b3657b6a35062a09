// Cloning: first the whole tree with all components, then their fields, so that references find their copies.
#include "engine/base/TypeName.h"
#include "engine/scene/Scenes.h"
#include "engine/scene/TreeBuilder.h"

namespace Engine {
namespace {
class Cloning {
 public:
  SceneObject& Copy(const SceneObject& original) {
    SceneObject& copy = CopyNode(original, nullptr);
    for (const Pair& pair : pairs) pair.table->Copy(Whole(*pair.copy), Whole(*pair.original), copies);
    return copy;
  }

 private:
  struct Pair {
    const FieldTable* table;
    Component* copy;
    Component* original;
  };

  // The fields of a component count from the start of the object it really is.
  static void* Whole(Component& component) { return dynamic_cast<void*>(&component); }

  SceneObject& CopyNode(const SceneObject& original, SceneObject* parent) {
    SceneObject& copy = TreeBuilder::MakeNode(original.GetName(), parent);
    copies[&original] = &copy;
    TreeBuilder::SetActive(copy, original.IsActive());
    copy.GetPlacement().CopyFrom(original.GetPlacement());
    for (Component* component : TreeBuilder::ComponentsOf(original)) CopyComponent(*component, copy);
    for (const SceneObject* child : TreeBuilder::ChildrenOf(original)) CopyNode(*child, &copy);
    return copy;
  }

  void CopyComponent(Component& original, SceneObject& node) {
    const ComponentType* type = ComponentType::Of(original);
    if (!type || !type->make) {
      const std::string name = TypeName(original);
      Log(LogLevel::Error, name + " is missing in a clone: add COMPONENT(" + name + ", …) to its .cpp",
          &original);
      return;
    }
    Component& copy = TreeBuilder::AddComponent(node, *type);
    copies[&original] = &copy;
    copy.SetEnabled(original.IsEnabled());
    pairs.push_back({&type->fields(), &copy, &original});
  }

  Copies copies;
  std::vector<Pair> pairs;
};
}  // namespace

Ref<SceneObject> CloneObject(const Ref<SceneObject>& original, const Ref<SceneObject>& parent) {
  const Ref<SceneObject> under = parent ? parent : original->GetParent();
  Scene* const scene = TreeBuilder::SceneOf(*original);
  if (!under && !scene)
    throw std::logic_error("Name a parent for a clone of the template " + original->GetName());
  SceneObject& copy = Cloning().Copy(*original);
  TreeBuilder::Enter(copy, under ? &*under : nullptr, scene);
  return &copy;
}

Ref<Component> CloneComponent(const Ref<Component>& original, const Ref<SceneObject>& parent) {
  const Ref<SceneObject> object = original->GetObject();
  const auto& components = TreeBuilder::ComponentsOf(*object);
  const auto index = std::ranges::find(components, &*original) - components.begin();
  const Ref<SceneObject> copy = CloneObject(object, parent);
  return TreeBuilder::ComponentsOf(*copy).at(size_t(index));
}
}  // namespace Engine
