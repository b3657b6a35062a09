#include "engine/scene/Scenes.h"

#include "engine/scene/Graveyard.h"

namespace Engine {
// The first is the lasting one.
static std::vector<Ref<Scene>> scenes;

Scene& Scene::Lasting() {
  if (scenes.empty()) scenes.emplace_back(new Scene(""));
  return *scenes.front();
}

void Scene::Destroy() {
  if (WasDestroyed()) return;
  while (!roots.empty()) roots.back()->Destroy();
  Object::Destroy();
}

Ref<Scene> Scenes::Make(std::string name) {
  Scene::Lasting();
  return scenes.emplace_back(new Scene(std::move(name)));
}

Ref<Scene> Scenes::Get(std::string_view name) {
  const auto found =
      std::ranges::find_if(scenes, [name](const Ref<Scene>& scene) { return scene->GetName() == name; });
  return found == scenes.end() ? Ref<Scene>() : *found;
}

std::vector<Ref<Scene>> Scenes::GetAll() {
  return scenes;
}

void Scenes::Merge(const Ref<Scene>& from, const Ref<Scene>& into) {
  if (from == into) return;
  for (SceneObject* root : std::exchange(from->roots, {})) {
    root->scene = &*into;
    into->roots.push_back(root);
  }
  std::erase(scenes, from);
  from.Destroy();
}

Event<Ref<Scene>>& Scenes::Loaded() {
  static Event<Ref<Scene>> event;
  return event;
}

Event<std::string>& Scenes::Unloaded() {
  static Event<std::string> event;
  return event;
}

bool Scenes::HasAny() {
  return !scenes.empty();
}

void Scenes::DestroyAll() {
  while (!scenes.empty()) {
    const Ref<Scene> last = scenes.back();
    scenes.pop_back();
    last.Destroy();
  }
}
}  // namespace Engine
