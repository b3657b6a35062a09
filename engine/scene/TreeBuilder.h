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

  // Puts a tree below `parent`, or else into the scene as a root.
  // All created hooks run before the first enabled one.
  static void Enter(SceneObject& root, SceneObject* parent, Scene* scene);
  // Puts all roots of a loaded scene in, together.
  static void EnterAll(std::vector<SceneObject*> roots, Scene& scene);
  // Drops a tree that lives outside every scene, and so is never shown itself.
  static void Discard(SceneObject& root);

  static Scene* SceneOf(const SceneObject& root) { return root.scene; }
  static const std::vector<SceneObject*>& ChildrenOf(const SceneObject& node) { return node.children; }
  static const std::vector<Component*>& ComponentsOf(const SceneObject& node) { return node.components; }
};
}  // namespace Engine
