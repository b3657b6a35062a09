#include "engine/scene/Scenes.h"

#include "engine/base/OnExit.h"
#include "engine/base/Queue.h"
#include "engine/scene/Content.h"
#include "engine/scene/TreeBuilder.h"

namespace Engine {
// The first scene is the lasting one, which is never unloaded.
static std::vector<Ref<Scene>> scenes;

Scene& Scene::Lasting() {
  if (scenes.empty()) scenes.emplace_back(new Scene(""));
  return *scenes.front();
}

void Scene::Destroy() {
  if (WasDestroyed()) return;
  while (!roots.empty()) {
    SceneObject& last = *roots.back();
    if (last.leaving)
      last.MoveTo(nullptr, &Lasting());  // a hook of its own asks for this: it is about to go
    else
      last.Destroy();
  }
  Object::Destroy();
}

// A listener that fails is logged, since whoever loads or unloads a scene must get an answer.
template <class T>
static void Tell(Event<T>& event, const T& of) {
  try {
    event.Raise(of);
  } catch (const std::exception& error) {
    Log(LogLevel::Exception, std::string("A listener to the scenes failed: ") + error.what());
  }
}

static std::map<std::string, Task<Ref<Scene>>, std::less<>> loading;

static int CountNodes(SceneObject& node) {
  int count = 1;
  for (SceneObject* child : TreeBuilder::ChildrenOf(node)) count += CountNodes(*child);
  return count;
}

static Task<> CompleteInNextFrame(std::shared_ptr<Completion<void>> wait) {
  co_await NextFrame();
  wait->Complete();
}

// Goes on once the user sees this frame, in the time that is left until the next, or else in that one: many
// answers may stand before it.
static Task<> NextPause() {
  co_await FrameEnd();
  const auto pause = std::make_shared<Completion<void>>(nullptr);
  Deliver([pause] { pause->Complete(); });
  Forget(CompleteInNextFrame(pause));
  co_await pause->Answer();
}

// A large scene is built in one pause and opened in the next: both together would take longer than a frame.
static Task<Ref<Scene>> LoadNow(std::string name) {
  static constexpr int MOST_NODES_AT_ONCE = 64;
  Ref<Scene> scene;
  {
    Ref<SceneObject> built;
    const OnExit exit([name, &built] {
      loading.erase(name);
      if (built) TreeBuilder::Discard(*built);
    });
    co_await NextPause();  // never within the caller's own hook
    built = Content::BuildScene(name);
    if (built && CountNodes(*built) > MOST_NODES_AT_ONCE) co_await NextPause();
    if (built) scene = Scenes::Open(name, *std::exchange(built, nullptr));
  }
  if (scene) Tell(Scenes::Loaded(), scene);
  co_return scene;
}

Ref<Scene> Scenes::Open(std::string name, SceneObject& content) {
  Scene::Lasting();
  const Ref<Scene> scene = scenes.emplace_back(new Scene(std::move(name)));  // its hooks can ask for sizes
  scene->isLoaded = false;
  TreeBuilder::EnterAll(TreeBuilder::ChildrenOf(content), *scene);
  TreeBuilder::Discard(content);
  scene->isLoaded = true;
  return scene;
}

Task<Ref<Scene>> Scenes::Load(std::string name) {
  if (const Ref<Scene> present = Get(name)) co_return present;
  const auto pending = loading.find(name);
  if (pending != loading.end()) co_return co_await pending->second;
  const Task<Ref<Scene>> load = LoadNow(name);
  if (!load.IsDone()) loading.emplace(name, load);  // while the app ends it is over at once
  co_return co_await load;
}

Task<bool> Scenes::Unload(std::string name) {
  const auto pending = loading.find(name);
  if (pending != loading.end()) co_await Outcome{pending->second};
  const Ref<Scene> scene = Get(name);
  if (!scene) co_return false;
  std::erase(scenes, scene);
  scene.Destroy();
  co_await NextFrame();  // its destroyed hooks have run by then
  Tell(Unloaded(), name);
  co_return true;
}

bool Scenes::IsLoaded(std::string_view name) {
  return bool(Get(name));
}

Ref<Scene> Scenes::Make(std::string name) {
  Scene::Lasting();
  return scenes.emplace_back(new Scene(std::move(name)));
}

Ref<Scene> Scenes::Get(std::string_view name) {
  if (name.empty()) return {};  // the lasting one is nobody's to unload
  const auto found = std::ranges::find_if(
      scenes, [name](const Ref<Scene>& scene) { return scene->isLoaded && scene->GetName() == name; });
  return found == scenes.end() ? Ref<Scene>() : *found;
}

std::vector<Ref<Scene>> Scenes::GetAll() {
  return scenes;
}

void Scenes::Merge(const Ref<Scene>& from, const Ref<Scene>& into) {
  if (from == into) return;
  for (const Ref<SceneObject>& root : from->GetRoots()) root->MoveTo(nullptr, &*into);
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
