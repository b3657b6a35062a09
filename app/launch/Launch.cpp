/*
 * Builds the app's foundation in a fixed order: data folder, content, settings, logger, edition,
 * then the sandbox if the settings ask for it. The other methods stand on that: they boot the app,
 * follow a link, open a single scene or template, or store a sample session for the app to find.
 * Much of the state is global, in Files, Http and GameConfig; the object itself owns the locked
 * data folder and the sandbox.
 */
#include "app/launch/Launch.h"

#include <SDL2/SDL_filesystem.h>
#include <cstdlib>

#include "app/account/AuthorizationManager.h"
#include "app/core/config/GameConfig.h"
#include "app/core/config/IniSettings.h"
#include "app/core/config/SceneNames.h"
#include "app/core/log/AppLog.h"
#include "app/core/storage/VenzoPlayerPrefs.h"
#include "app/core/tasks/RoutineManager.h"
#include "app/core/text/CensorshipManager.h"
#include "app/core/text/LocalizationManager.h"
#include "app/launch/Edition.h"
#include "app/ui/navigation/NavigationManager.h"
#include "engine/base/text/Terms.h"
#include "engine/device/Files.h"
#include "engine/device/Http.h"
#include "engine/device/Phone.h"
#include "engine/scene/Content.h"
#include "engine/scene/Loop.h"
#include "engine/scene/Scenes.h"
#include "engine/ui/Canvas.h"
#include "sandbox/Backend.h"
#include "sandbox/accounts/Accounts.h"

namespace Corvid {
using std::filesystem::path;

// Copies text that SDL allocated and frees the original. Null, which SDL returns on failure,
// becomes an empty string.
static std::string TakeText(char* text) {
  const std::string taken = text ? text : "";
  SDL_free(text);
  return taken;
}

// An empty XDG_DATA_HOME counts as none, though SDL takes it for the root.
static path FindDataFolder() {
  constexpr const char* VARIABLE = "XDG_DATA_HOME";
  if (const char* home = std::getenv(VARIABLE); home && !*home) unsetenv(VARIABLE);
  return TakeText(SDL_GetPrefPath("corvid", "corvid"));
}

static path FindContent() {
  // Climbs from the program's folder to the first that holds content/theme.json: from
  // /opt/corvid/bin/ it tries that, /opt/corvid and /opt, but not the root itself. An empty base
  // path ends the loop at once, and the error follows.
  for (path folder = TakeText(SDL_GetBasePath()); folder != folder.root_path(); folder = folder.parent_path())
    if (std::filesystem::exists(folder / "content" / "theme.json")) return folder / "content";
  throw std::runtime_error("the folder 'content' is missing. It belongs beside the program");
}

static std::unique_ptr<Sandbox::Backend> StartSandbox() {
  const std::string suffix = IniSettings::Get(ConfigSection::API, "ServicesHostSuffix", "");
  const Sandbox::Settings settings{GameConfig::GetEnvStringLower(),
                                   suffix,
                                   GameConfig::GetRootDomain(),
                                   IniSettings::Get(ConfigSection::Application, "RequestSigningKey", ""),
                                   IniSettings::Get(ConfigSection::Application, "Salt", ""),
                                   CensorshipManager::GetBadWords()};
  // Made before the routes, since both lead to its port.
  auto backend = std::make_unique<Sandbox::Backend>(settings, Files::GetDataFolder());
  // The suffix ends the host's name and begins the path.
  Http::Route(suffix.substr(0, suffix.find('/')), backend->Port());
  Http::Route("." + settings.RootDomain, backend->Port());
  return backend;
}

// Each of settings, logger, edition and addresses needs those before it.
Launch::Launch(path dataFolder, std::vector<std::string> qualifiers)
    : data(dataFolder.empty() ? FindDataFolder() : std::move(dataFolder)) {
  Files::SetContentFolder(FindContent());
  Files::SetDataFolder(data.Path);
  Phone::SetAppVersion(GameConfig::ApplicationVersion);
  if (!IniSettings::LoadData(std::move(qualifiers)))
    throw std::runtime_error(
        "content/settings/CorvidSettings.ini is missing. The app can't start without it");
  AppLog::Init();
  GameConfig::ApplyConfigSettings();
  KeepBundlesValuesApart();
  ApplyEditionsAccent();
  if (IniSettings::Get(ConfigSection::API, "UseSandbox", false)) backend = StartSandbox();
  Terms::Load(Files::GetContentFolder() / "texts");
}

// The body runs before the members are destroyed, so the sandbox still exists while the app shuts
// down. Then backend goes first and data last, which holds the folder's lock to the end.
Launch::~Launch() {
  Phone::Quit();
  Loop::End();
}

void Launch::Boot() {
  Forget(Scenes::Load(SceneNames::Boot));
}

// The link is taken by value, as the wait may outlast the caller's string.
Task<> Launch::OpenLink(std::string link) {
  co_await Until([] { return bool(NavigationManager::Instance()); });
  NavigationManager::Instance()->SetDeepLink(std::move(link), DeepLinkSource::NOTIFICATION);
}

void Launch::PrepareForWidgets() {
  LocalizationManager::Init();
  SceneObject::Make("Routines")->Add<RoutineManager>();
}

Sandbox::Server& Launch::GetSandbox() const {
  if (!backend) throw std::runtime_error("this needs the sandbox. Switch UseSandbox on in the settings");
  return backend->Ready();
}

// guest and new are made at their first use and found by name from then on. Any other unknown name
// is an error, so a typo doesn't make an account.
static Sandbox::Account FindOrMakeAccount(Sandbox::Accounts accounts, const std::string& user) {
  if (const auto known = accounts.ByName(user)) return *known;
  if (user != "guest" && user != "new")
    throw std::runtime_error("there is no collector '" + user + "'. Try Marlow, juno.west, guest or new");
  Sandbox::Account account{
      .Kind = std::string(Sandbox::WITH_PASSWORD), .Name = user, .Email = "new@mail.example"};
  if (user == "guest") account = {.Kind = std::string(Sandbox::GUEST), .Name = user};
  accounts.Put(account, UtcNow());
  accounts.SetAgeConfirmed(account, true);
  return account;
}

void Launch::StoreSampleSession(const std::string& user) const {
  const std::string edition = GameConfig::GetAppStringLower();
  std::string profile;
  // The profile is used right after, so Do must have run the function by the time it returns.
  GetSandbox().Do([&](Sandbox::Documents& documents) {
    const Sandbox::Accounts accounts(documents);
    profile = accounts.ProfileIn(edition, FindOrMakeAccount(accounts, user)).value();
  });
  const Sandbox::TokenSet tokens = GetSandbox().SignIn({profile, edition, Phone::GetDeviceId()});
  // true stores the tokens, so that the next start of the app finds this session; SwitchApp passes
  // false.
  AuthorizationManager::UpdateJwt(JwtData{profile, tokens.Access, tokens.Refresh}, true);
  VenzoPlayerPrefs::p_Name.SetValue(user);
}

Task<bool> Launch::Open(std::string name) {
  static constexpr std::string_view CONTENT = "content/", SCENES = "scenes/";
  // Accepts a path as it is on disk: content/scenes/samples/FlatCards.json is cut to
  // scenes/samples/FlatCards and loads the scene samples/FlatCards. samples/Sheet has no scenes/
  // in front and is taken for a template.
  if (name.starts_with(CONTENT)) name.erase(0, CONTENT.size());
  if (name.ends_with(".json")) name.resize(name.size() - 5);
  if (name.starts_with(SCENES)) co_return bool(co_await Scenes::Load(name.substr(SCENES.size())));
  const Ref<SceneObject> shown = Content::Template(name);
  if (!shown) co_return false;
  // No scene is loaded here that could give the template a canvas, so it gets one of its own.
  const Ref<SceneObject> canvas = SceneObject::Make("Shown");
  canvas->Add<Canvas>();
  Clone(shown, canvas);
  co_return true;
}
}  // namespace Corvid
