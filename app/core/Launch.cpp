/*
 * Gets the program ready to run and opens scenes or templates by name. The constructor sets the
 * content folder first, as the terms and the server settings are read from it, and starts a local
 * backend if the settings ask for a sandbox. The destructor ends the loop.
 */
#include "app/core/Launch.h"

#include <SDL2/SDL_filesystem.h>

#include "app/core/ServerSettings.h"
#include "engine/base/Terms.h"
#include "engine/device/Files.h"
#include "engine/device/Http.h"
#include "engine/scene/Assets.h"
#include "engine/scene/Content.h"
#include "engine/scene/Loop.h"
#include "engine/scene/Scenes.h"
#include "engine/ui/Canvas.h"
#include "sandbox/Backend.h"

namespace Corvid {
using std::filesystem::path;

// SDL leaves it to the caller to free these texts. It may also return null, from which no
// std::string can be made, so null becomes an empty text.
static std::string TakeText(char* text) {
  const std::string taken = text ? text : "";
  SDL_free(text);
  return taken;
}

static path FindContent() {
  // Climbs from the program's folder towards the root, so that a program in a nested build folder
  // finds the content too. An empty base path ends the loop at once and leads to the exception.
  for (path folder = TakeText(SDL_GetBasePath()); folder != folder.root_path(); folder = folder.parent_path())
    if (std::filesystem::exists(folder / "content" / "theme.json")) return folder / "content";
  throw std::runtime_error("the folder 'content' is missing. It belongs beside the program");
}

static std::unique_ptr<Sandbox::Backend> StartSandbox(const ServerSettings& servers) {
  const Sandbox::Settings settings{servers.Environment, servers.ServicesHostSuffix, servers.RootDomain,
                                   servers.SigningKey, servers.OlderSigningKey};
  auto backend = std::make_unique<Sandbox::Backend>(settings, Files::GetDataFolder());
  // The suffix ends the host's name and begins the path.
  const std::string& suffix = servers.ServicesHostSuffix;
  // A suffix of ".host/api" is routed as ".host"; without a slash find gives npos, and the whole
  // suffix is taken.
  Http::Route(suffix.substr(0, suffix.find('/')), backend->Port());
  Http::Route("." + servers.RootDomain, backend->Port());
  return backend;
}

Launch::Launch(path dataFolder)
    : data(dataFolder.empty() ? path(TakeText(SDL_GetPrefPath("corvid", "corvid"))) : std::move(dataFolder)) {
  Files::SetContentFolder(FindContent());
  Files::SetDataFolder(data.Path);
  Terms::Load(Files::GetContentFolder() / "terms");
  const auto servers = Asset<ServerSettings>("settings/Servers");
  // Thrown from a constructor, this keeps the destructor from running, so Loop::End isn't called.
  if (!servers) throw std::runtime_error("content/settings/Servers.json has to name the app's servers");
  if (servers->IsSandbox) backend = StartSandbox(*servers);
}

Launch::~Launch() {
  Loop::End();
}

Task<bool> Launch::Open(std::string name) {
  static constexpr std::string_view CONTENT = "content/", SCENES = "scenes/";
  // The prefix goes first, because the test for a scene looks at the start of what is left:
  // "content/scenes/Main.json" loads the scene "Main", while "content/ui/Card.json" shows the
  // template "ui/Card".
  if (name.starts_with(CONTENT)) name.erase(0, CONTENT.size());
  if (name.ends_with(".json")) name.resize(name.size() - 5);
  if (name.starts_with(SCENES)) co_return bool(co_await Scenes::Load(name.substr(SCENES.size())));
  const Ref<SceneObject> shown = Content::Template(name);
  // A name without a template gives false before any canvas is made.
  if (!shown) co_return false;
  const Ref<SceneObject> canvas = SceneObject::Make("Shown");
  canvas->Add<Canvas>();
  Clone(shown, canvas);
  co_return true;
}
}  // namespace Corvid
