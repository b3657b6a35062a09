// TreeBuilder: a tree whose hooks run only once it is whole: when it enters the scene. For clones and
// content.
#pragma once
#include "engine/scene/ComponentTable.h"
#include "engine/scene/SceneObject.h"

namespace Engine {
class TreeBuilder {
 public:
  static SceneObject& MakeNode(std::string name, SceneObject* parent);
  static Component& AddComponent(SceneObject& node, const ComponentType& type);
  static void SetActive(SceneObject& node, bool value) { node.active = value; }

  // Below `parent`, else as a root of the scene; with created hooks for all before the first enabled one.
  static void Enter(SceneObject& root, SceneObject* parent, Scene* scene);
  // The roots of a loaded scene, together.
  static void EnterAll(std::vector<SceneObject*> roots, Scene& scene);
  // For what is never shown itself: a tree that lives outside every scene.
  static void Discard(SceneObject& root);

  static Scene* SceneOf(const SceneObject& root) { return root.scene; }
  static const std::vector<SceneObject*>& ChildrenOf(const SceneObject& node) { return node.children; }
  static const std::vector<Component*>& ComponentsOf(const SceneObject& node) { return node.components; }
};
}  // namespace Engine
