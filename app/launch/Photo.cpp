#include "app/launch/Photo.h"

#include <fmt/ranges.h>

#include "app/core/startup/StartupManager.h"
#include "app/launch/Launch.h"
#include "app/launch/PhotoSteps.h"
#include "app/launch/ScreenCatalogue.h"
#include "app/launch/Sight.h"
#include "app/ui/loading/SplashScreenController.h"
#include "app/ui/navigation/Navigator.h"
#include "app/ui/navigation/TransitionManager.h"
#include "engine/base/Logged.h"
#include "engine/scene/Content.h"
#include "engine/ui/Capture.h"
#include "engine/ui/Screen.h"
#include "sandbox/Server.h"

namespace Corvid {

static bool Reach(const std::function<bool()>& condition) {
  static constexpr int MOST_FRAMES = 60 * 60;
  for (int frame = 0; frame < MOST_FRAMES && !condition(); ++frame) RunFrame();
  return condition();
}

static bool Fail(const std::string& reason) {
  Log(LogLevel::Error, reason);
  return false;
}

// These show things of the signed-in user, and so need the running app.
static bool IsSampleScene(const std::string& name) {
  return name.starts_with("samples/") && Content::HasScene(name);
}

static bool Open(const std::string& path) {
  const Task<bool> open = Launch::Open(path);
  return Reach([&] { return open.IsDone(); }) && open.Peek() && *open.Peek();
}

static bool ShowFile(const std::string& path) {
  Launch::PrepareForWidgets();
  return Open(path);
}

static bool AsksToDownload() {
  const Ref<SplashScreenController> splash = SplashScreenController::Instance();
  return splash && splash->GetStatus() == SplashScreenController::UIState::DownloadPrompt;
}

static bool ShowStart() {
  Launch::Boot();
  return Reach([] {
           return AsksToDownload() || StartupManager::IsAtLogin() || StartupManager::IsFinished();
         }) ||
         Fail("The app doesn't come as far as the login");
}

static bool ShowSignedIn(const Launch& launch, const std::string& screen, const std::string& user) {
  launch.StoreSampleSession(user);
  Launch::Boot();
  if (!Reach([] { return StartupManager::IsFinished() && !TransitionManager::Instance()->IsCovering(); }))
    return Fail("The app doesn't finish its start");
  if (IsSampleScene(screen)) return Open("scenes/" + screen);
  if (screen == "home") return true;
  std::optional<LayoutTemplateData> found = ScreenCatalogue::Find(screen);
  if (!found)
    return Fail(fmt::format("There is no screen '{}'. There are: start, home, {}", screen,
                            fmt::join(ScreenCatalogue::GetNames(), ", ")));
  Navigator::Open(std::move(*found));
  return true;
}

static bool Show(const Launch& launch, const Options& options) {
  const std::string& screen = options.Screen;
  if (screen.find('/') != screen.npos && !IsSampleScene(screen)) return ShowFile(screen);
  return screen == "start" ? ShowStart() : ShowSignedIn(launch, screen, options.User);
}

namespace {
// Counts the logged errors that nobody has allowed.
class ErrorCounter : public Singleton<ErrorCounter> {
 public:
  void Watch(std::vector<std::string> allowed) {
    Logged().Add(Instance(), [this, allowed](const LogEntry& entry) {
      const auto allows = [&](const std::string& words) { return entry.Text.find(words) != words.npos; };
      if (entry.Level >= LogLevel::Error && std::ranges::none_of(allowed, allows)) ++Count;
    });
  }
  int Count = 0;
};
}  // namespace

static bool DoSteps(const Launch& launch, const std::vector<Step>& steps) {
  bool mayMove = true;
  for (const Step& step : steps) {
    const StepKind& kind = *FindStepKind(step.Option);
    if (mayMove && step.Option != "--wait") Settle();
    try {
      kind.Do(launch, step.Value);
    } catch (const std::invalid_argument& miss) {
      return Fail(fmt::format("{} '{}' fails: {}", step.Option, step.Value, miss.what()));
    }
    mayMove = kind.SetsInMotion;
  }
  if (mayMove) Settle();
  return true;
}

// Or a mistyped endpoint would pass for a failure that the app copes with.
static bool AreFaultsMet(const Launch& launch, const std::vector<Step>& steps) {
  if (std::ranges::count(steps, "--fault", &Step::Option) == 0) return true;
  std::vector<std::string> unmet;
  launch.GetSandbox().Switch([&](Sandbox::Switches& switches) { unmet = switches.Faults.GetUnmet(); });
  return unmet.empty() || Fail(fmt::format("--fault fails: no request has met {}", fmt::join(unmet, ", ")));
}

bool TakePhoto(const Launch& launch, const Options& options) {
  Screen::SetPixels(Vector2{double(options.Width), double(options.Height)} * options.Scale);
  ErrorCounter::Instance()->Watch(options.AllowedErrors);
  bool isSound =
      Show(launch, options) && DoSteps(launch, options.Steps) && AreFaultsMet(launch, options.Steps);
  const bool isSaved = SavePng(Capture(), options.Picture);
  if (isSound && ErrorCounter::Instance()->Count > 0)
    isSound = Fail("Errors were logged: see above. For those that are expected: --allow WORDS");
  if (!isSound) fmt::print("On the screen:\n{}", DescribeScreen());
  return isSound && isSaved;
}

bool ShowFirstScreen() {
  if (!ShowStart()) return false;
  if (!Settle()) return Fail("The first screen doesn't come to rest: something still moves or loads");
  return Capture().Width > 0;
}
}  // namespace Corvid
