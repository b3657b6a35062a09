// Scenes: the trees that are loaded side by side.
#pragma once
#include "engine/base/Event.h"
#include "engine/base/Task.h"
#include "engine/scene/SceneObject.h"

namespace Engine {

class Scene final : public Object {
 public:
  const std::string& GetName() const { return name; }
  std::vector<Ref<SceneObject>> GetRoots() const { return {roots.begin(), roots.end()}; }
  void Destroy() override;

  // The scene of the objects that code makes without a parent. It goes with the app.
  static Scene& Lasting();

 private:
  friend class SceneObject;
  friend class Scenes;
  explicit Scene(std::string name) : name(std::move(name)) {}

  std::string name;
  bool isLoaded = true;
  std::vector<SceneObject*> roots;
};

class Scenes {
 public:
  // Adds a scene of content. Absent when there is none of this name, or it is unreadable. Always answers.
  static Task<Ref<Scene>> Load(std::string name);
  // Waits for a load that is under way. False when no such scene is there.
  static Task<bool> Unload(std::string name);
  // False while the scene is loading or leaving.
  static bool IsLoaded(std::string_view name);

  static Ref<Scene> Make(std::string name);
  static Ref<Scene> Get(std::string_view name);
  static std::vector<Ref<Scene>> GetAll();  // with those that are loading
  // The roots move in order, and the name of the scene that they leave is free again.
  static void Merge(const Ref<Scene>& from, const Ref<Scene>& into);

  // The one loaded component of a type, active or not.
  template <class T>
  static Ref<T> Find() {
    for (const Ref<Scene>& scene : GetAll())
      for (const Ref<SceneObject>& root : scene->GetRoots())
        if (Ref<T> found = root->GetBelow<T>(Inactive::Too)) return found;
    return {};
  }

  static Event<Ref<Scene>>& Loaded();
  static Event<std::string>& Unloaded();

  // Opens a scene with the roots that a scene file holds.
  static Ref<Scene> Open(std::string name, SceneObject& content);
  static bool HasAny();
  static void DestroyAll();
};
}  // namespace Engine
