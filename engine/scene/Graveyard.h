// Graveyard: what was destroyed in this frame, until its destroyed hooks have run and its memory may go.
#pragma once
#include <vector>

namespace Engine {
class Component;
class SceneObject;

class Graveyard {
 public:
  // Marks everything below as gone, and only then ends its routines,
  // since their exits run other people's code.
  static void Take(SceneObject& root);
  static void Take(Component& component);
  // The memory of a large tree goes over some frames: all at once it would take longer than one.
  static void BuryAll();
  static void FreeAll();

 private:
  struct Plot {
    std::vector<SceneObject*> objects;
    std::vector<Component*> components;
  };
  static Plot Collect(const std::vector<SceneObject*>& trees, std::vector<Component*> components);
};
}  // namespace Engine
