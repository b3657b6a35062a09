/*
 * Builds trees by linking nodes and components directly, and runs their created and enabled hooks
 * only when the finished tree is moved into place.
 */
#include "engine/scene/TreeBuilder.h"

#include "engine/scene/Graveyard.h"

namespace Engine {
SceneObject& TreeBuilder::MakeNode(std::string name, SceneObject* parent) {
  auto* node = new SceneObject(std::move(name));
  node->parent = parent;
  if (parent) parent->children.push_back(node);
  return *node;
}

Component& TreeBuilder::AddComponent(SceneObject& node, const ComponentType& type) {
  Component* component = type.make();
  node.Hold(component);
  return *component;
}

void TreeBuilder::Enter(SceneObject& root, SceneObject* parent, Scene* scene) {
  root.Enter(parent, scene);
}

// The roots come by value, since each move takes a root out of its old parent's children, which
// may be the list passed in.
void TreeBuilder::EnterAll(std::vector<SceneObject*> roots, Scene& scene) {
  std::vector<Ref<Component>> all;
  for (SceneObject* root : roots) {
    root->MoveTo(nullptr, &scene);
    std::ranges::move(root->AllComponents(), std::back_inserter(all));
  }
  SceneObject::EnterAll(all);
}

void TreeBuilder::Discard(SceneObject& root) {
  Graveyard::Take(root);
}
}  // namespace Engine
