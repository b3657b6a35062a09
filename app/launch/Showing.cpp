/*
 * Boots the app or opens a file, and runs frames until what was asked for stands. Show picks the
 * way by the screen's name; the other functions are the single ways. Each wait goes through Reach,
 * which gives up after a fixed number of frames, and failures are told through Fail.
 */
#include "app/launch/Showing.h"

#include <fmt/ranges.h>

#include "app/core/startup/StartupManager.h"
#include "app/launch/Launch.h"
#include "app/launch/Options.h"
#include "app/launch/PhotoSteps.h"
#include "app/launch/ScreenCatalogue.h"
#include "app/ui/loading/SplashScreenController.h"
#include "app/ui/navigation/Navigator.h"
#include "app/ui/navigation/TransitionManager.h"
#include "engine/scene/Content.h"

namespace Corvid {
// 3600 frames are about a minute at 16 ms each, and less in a hurry. The condition is asked once
// more at the end, so one that the last frame fulfils still counts.
static bool Reach(const std::function<bool()>& condition) {
  static constexpr int MOST_FRAMES = 60 * 60;
  for (int frame = 0; frame < MOST_FRAMES && !condition(); ++frame) RunFrame();
  return condition();
}

bool Fail(const std::string& reason) {
  Log(LogLevel::Error, reason);
  return false;
}

// Sample scenes show things of the signed-in user, and so need the running app.
static bool IsSampleScene(const std::string& name) {
  return name.starts_with("samples/") && Content::HasScene(name);
}

// Not done in time, done without a result and done with false all count as failure.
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

bool ShowStart() {
  Launch::Boot();
  return Reach([] {
           return AsksToDownload() || StartupManager::IsAtLogin() || StartupManager::IsFinished();
         }) ||
         Fail("The app doesn't come as far as the login");
}

bool SignIn(const Launch& launch, const std::string& user) {
  // The session has to be stored before the boot, for the start to find it and pass the login.
  launch.StoreSampleSession(user);
  Launch::Boot();
  return Reach([] { return StartupManager::IsFinished() && !TransitionManager::Instance()->IsCovering(); }) ||
         Fail("The app doesn't finish its start");
}

bool GoTo(const Launch& launch, const std::string& screen) {
  std::optional<ScreenCatalogue::Way> way = ScreenCatalogue::FindWay(screen);
  if (!way)
    return Fail(fmt::format("There is no screen '{}'. There are: start, home, {}", screen,
                            fmt::join(ScreenCatalogue::GetWays(), ", ")));
  Navigator::Open(std::move(way->Start), {.clearStack = true});
  std::vector<Step> taps;
  for (std::string& target : way->Taps) taps.push_back({"--tap", std::move(target)});
  // As steps, the taps each wait until the screen before them rests. Without taps, this still
  // settles the opened screen.
  return DoSteps(launch, taps);
}

// A path with a slash is shown without booting the app, unless it is a sample scene:
// "samples/Card" signs in first and then opens "scenes/samples/Card".
bool Show(const Launch& launch, const Options& options) {
  const std::string& screen = options.Screen;
  if (screen.find('/') != screen.npos && !IsSampleScene(screen)) return ShowFile(screen);
  if (screen == "start") return ShowStart();
  if (!SignIn(launch, options.User)) return false;
  if (IsSampleScene(screen)) return Open("scenes/" + screen);
  return screen == "home" || GoTo(launch, screen);
}
}  // namespace Corvid
