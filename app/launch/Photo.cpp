#include "app/launch/Photo.h"

#include <chrono>
#include <fmt/ranges.h>
#include <thread>

#include "app/core/startup/StartupManager.h"
#include "app/launch/Launch.h"
#include "app/launch/ScreenCatalogue.h"
#include "app/ui/loading/SplashScreenController.h"
#include "app/ui/navigation/Navigator.h"
#include "app/ui/navigation/TransitionManager.h"
#include "engine/base/Changes.h"
#include "engine/base/Log.h"
#include "engine/base/PoolWork.h"
#include "engine/base/math/Number.h"
#include "engine/device/Http.h"
#include "engine/draw/space/Camera.h"
#include "engine/scene/Content.h"
#include "engine/scene/Loop.h"
#include "engine/scene/Scenes.h"
#include "engine/ui/Canvas.h"
#include "engine/ui/Capture.h"
#include "engine/ui/Screen.h"
#include "engine/ui/Text.h"
#include "engine/ui/input/Keys.h"
#include "engine/ui/input/Pointer.h"
#include "engine/ui/layout/Rectangle.h"

namespace Corvid {

// In real time: servers and pictures take theirs.
static void RunFrame() {
  const auto next = std::chrono::steady_clock::now() + std::chrono::milliseconds(16);
  Loop::Step();
  std::this_thread::sleep_until(next);
}

static void Pass(double seconds) {
  for (double passed = 0; passed < seconds; passed += 1.0 / 60) RunFrame();
}

// Until all has arrived and nothing moves any more. What never rests is taken as it is.
static bool Settle() {
  static constexpr int QUIET_FRAMES = 15, MOST_FRAMES = 60 * 10;
  int quiet = 0;
  for (int frame = 0; frame < MOST_FRAMES && quiet < QUIET_FRAMES; ++frame) {
    const std::uint64_t before = changeCount;
    RunFrame();
    quiet = changeCount == before && Http::CountOpen() == 0 && !IsPoolWorking() ? quiet + 1 : 0;
  }
  return quiet == QUIET_FRAMES;
}

static std::optional<Vector2> ReadPlace(std::string_view text) {
  const size_t comma = std::min(text.find(','), text.size());
  const auto x = ParseNumber(text.substr(0, comma));
  const auto y = ParseNumber(text.substr(std::min(comma + 1, text.size())));
  if (!x || !y) return std::nullopt;
  return Vector2{*x, Screen::GetUnits().Y - *y} * Screen::GetPixelsPerUnit();
}

// Where it lies in the order of drawing; nowhere below a canvas that is switched off.
static std::optional<std::pair<double, double>> LayerOf(const Ref<Text>& text) {
  const Ref<Canvas> nearest = text->GetObject()->GetAbove<Canvas>();
  for (Ref<SceneObject> object = text->GetObject(); object; object = object->GetParent())
    if (const Ref<Canvas> canvas = object->Get<Canvas>(); canvas && !canvas->IsEnabled()) return std::nullopt;
  if (!nearest) return std::pair(0, 0);
  const Ref<Camera> camera = nearest->GetCamera() ? nearest->GetCamera() : Camera::Main();
  return std::pair<double, double>(camera->GetOrder(), nearest->GetOrder());
}

Ref<Text> FindText(const std::string& words) {
  Ref<Text> found;
  for (const Ref<Scene>& scene : Scenes::GetAll())
    for (const Ref<SceneObject>& root : scene->GetRoots())
      for (const Ref<Text>& text : root->GetAllBelow<Text>())
        if (text->GetText() == words && LayerOf(text) && (!found || LayerOf(text) >= LayerOf(found)))
          found = text;
  return found;
}

static bool Do(const TapStep& step) {
  auto place = ReadPlace(step.Target);
  if (const Ref<Text> text = place ? nullptr : FindText(step.Target))
    place = text->GetObject()->Get<Rectangle>()->GetOnScreen().Center();
  if (place)
    Pointer::Tap(*place);
  else
    Log(LogLevel::Error, "Nothing shows the text '" + step.Target + "'");
  return bool(place);
}
static bool Do(const TypeStep& step) {
  if (Keys::GetTypist())
    Pointer::Type(step.Text);
  else
    Log(LogLevel::Error, "No field is in use to type '" + step.Text + "' into. Tap one first: --tap");
  return bool(Keys::GetTypist());
}
static bool Do(const LinkStep& step) {
  if (StartupManager::Instance())
    Forget(Launch::OpenLink(step.Link));
  else
    Log(LogLevel::Error, "A link needs the running app: picture home FILE.png --link " + step.Link);
  return bool(StartupManager::Instance());
}
static bool Do(const WaitStep& step) {
  Pass(step.Seconds);
  return true;
}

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

static bool ShowSignedIn(const Launch& launch, const std::string& screen) {
  launch.StoreSampleSession();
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

static bool Show(const Launch& launch, const std::string& screen) {
  if (screen.find('/') != screen.npos && !IsSampleScene(screen)) return ShowFile(screen);
  return screen == "start" ? ShowStart() : ShowSignedIn(launch, screen);
}

bool TakePhoto(const Launch& launch, const Options& options) {
  Screen::SetPixels(Vector2{double(options.Width), double(options.Height)} * options.Scale);
  if (!Show(launch, options.Screen)) return false;
  Settle();
  for (const Step& step : options.Steps) {
    if (!std::visit([](const auto& each) { return Do(each); }, step)) return false;
    if (!std::holds_alternative<WaitStep>(step)) Settle();
  }
  return SavePng(Capture(), options.Picture);
}

bool ShowFirstScreen() {
  if (!ShowStart()) return false;
  if (!Settle()) return Fail("The first screen doesn't come to rest: something still moves or loads");
  return Capture().Width > 0;
}
}  // namespace Corvid
