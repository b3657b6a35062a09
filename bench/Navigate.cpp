// Going from screen to screen in the signed-in app, drawn: the longest frame while a screen opens, and how
// many frames it takes until one that is returned to shows.
#include <GLES3/gl3.h>
#include <benchmark/benchmark.h>
#include <chrono>
#include <thread>

#include "app/core/startup/StartupManager.h"
#include "app/launch/Launch.h"
#include "app/launch/ScreenCatalogue.h"
#include "app/ui/navigation/LayoutContainer.h"
#include "app/ui/navigation/NavigationManager.h"
#include "app/ui/navigation/Navigator.h"
#include "app/ui/navigation/TransitionManager.h"
#include "engine/draw/Display.h"
#include "engine/scene/Loop.h"
#include "engine/ui/Group.h"
#include "tests/TestFolder.h"

using namespace Corvid;

namespace {
using Milliseconds = std::chrono::duration<double, std::milli>;

// Answers how long it took. The rest of the frame is left to the servers.
double RunFrame() {
  const auto start = std::chrono::steady_clock::now();
  Loop::Step();
  glFinish();
  const Milliseconds taken = std::chrono::steady_clock::now() - start;
  std::this_thread::sleep_until(start + Milliseconds(16));
  return taken.count();
}

bool IsShown(const Ref<SceneObject>& container) {
  const Ref<Group> body = container->GetBelow<Group>();
  return body->IsInteractable() && body->GetOpacity() > 0;
}

void Navigate(benchmark::State& state) {
  static constexpr int FRAMES_OF_OPENING = 30;
  const TestFolder data;
  const Launch launch(data.Path, {"quiet"});
  if (!Display::Open("Navigate", 540, 1170)) return state.SkipWithError("there is no display");
  launch.StoreSampleSession();
  Launch::Boot();
  while (!StartupManager::IsFinished() || TransitionManager::Instance()->IsCovering()) RunFrame();

  const Ref<NavigationManager> navigation = NavigationManager::Instance();
  const Ref<SceneObject> home =
      NavigationManager::FindMiddleLayoutContainer(navigation->GetCurrentSceneName())->GetObject();
  const char* const SCREENS[] = {"SetCollection", "Trade", "Settings", "UserCollection", "Mail"};
  std::vector<double> frames;
  int opened = 0, mostFramesBack = 0;
  for (auto _ : state) {
    const auto start = std::chrono::steady_clock::now();
    Navigator::Open(*ScreenCatalogue::Find(SCREENS[size_t(opened++) % std::size(SCREENS)]));
    const double call = Milliseconds(std::chrono::steady_clock::now() - start).count();
    for (int i = 0; i < FRAMES_OF_OPENING; ++i) frames.push_back(RunFrame() + (i == 0 ? call : 0));
    state.SetIterationTime(*std::max_element(frames.end() - FRAMES_OF_OPENING, frames.end()) / 1000);

    navigation->NavigateBack();
    int framesBack = 0;
    for (; !IsShown(home); ++framesBack) RunFrame();
    mostFramesBack = std::max(mostFramesBack, framesBack);
    for (int i = 0; i < FRAMES_OF_OPENING; ++i) RunFrame();
  }
  std::ranges::sort(frames);
  state.counters["median_ms"] = frames[frames.size() / 2];
  state.counters["longest_ms"] = frames.back();
  state.counters["frames_back"] = mostFramesBack;
  Display::Close();
}
}  // namespace

// The time is that of an opening's longest frame.
BENCHMARK(Navigate)->Name("navigate")->Unit(benchmark::kMillisecond)->UseManualTime()->Iterations(10);
