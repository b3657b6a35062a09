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
  Object* CopyOf(const Object& original) const {
    const auto copy = copies.find(&original);
    return copy == copies.end() ? nullptr : copy->second;
  }

 private:
  struct Pair {
    const FieldTable* table;
    Component* copy;
    Component* original;
  };

  // Fields are found from the start of the whole object, which isn't always where its Component part begins.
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

// Copies a tree and answers the copy of one thing in it. That may be gone already, since hooks have run.
template <class T>
static Ref<T> CloneTree(const SceneObject& original, const T& wanted, const Ref<SceneObject>& parent) {
  const Ref<SceneObject> under = parent.WasSet() ? parent : original.GetParent();
  Scene* const scene = TreeBuilder::SceneOf(original);
  if (!under.WasSet() && !scene)
    throw std::logic_error("Name a parent for a clone of the template " + original.GetName());
  SceneObject* const place = under.WasSet() ? &*under : nullptr;
  Cloning cloning;
  SceneObject& copy = cloning.Copy(original);
  const Ref<T> answer = static_cast<T*>(cloning.CopyOf(wanted));
  TreeBuilder::Enter(copy, place, scene);
  return answer;
}

Ref<SceneObject> CloneObject(const Ref<SceneObject>& original, const Ref<SceneObject>& parent) {
  return CloneTree(*original, *original, parent);
}

Ref<Component> CloneComponent(const Ref<Component>& original, const Ref<SceneObject>& parent) {
  return CloneTree(*original->GetObject(), *original, parent);
}
}  // namespace Engine
