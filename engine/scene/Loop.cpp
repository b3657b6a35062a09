#include "engine/scene/Loop.h"

#include <vector>

#include "engine/base/Frame.h"
#include "engine/base/Singleton.h"
#include "engine/base/Time.h"
#include "engine/scene/FrameHooks.h"
#include "engine/scene/Graveyard.h"
#include "engine/scene/Scenes.h"

namespace Engine {
using Steps = std::vector<void (*)()>;

static Steps& StepsOf(Loop::Stage stage) {
  static std::map<Loop::Stage, Steps> steps;
  return steps[stage];
}
static Steps& EndSteps() {
  static Steps steps;
  return steps;
}
static Steps& LastSteps() {
  static Steps steps;
  return steps;
}
static constexpr int USUAL_RATE = 60;
static int rate = USUAL_RATE;
static bool isRunning = false;

bool Loop::Join(Stage stage, void (*step)()) {
  StepsOf(stage).push_back(step);
  return true;
}

bool Loop::AtEnd(void (*step)()) {
  EndSteps().push_back(step);
  return true;
}

bool Loop::AfterManagers(void (*step)()) {
  LastSteps().push_back(step);
  return true;
}

int Loop::GetRate() {
  return rate;
}

void Loop::SetRate(int value) {
  rate = std::clamp(value, 1, 240);
}

static void RunStage(Loop::Stage stage) {
  for (const auto step : StepsOf(stage)) step();
}

void Loop::Step(double seconds) {
  AdvanceClocks(seconds);
  RunStage(Stage::Input);
  RunStage(Stage::Timelines);
  FrameHooks::RunFrame();
  Frame::ResumeWaiting();
  RunStage(Stage::Animators);
  FrameHooks::RunLateFrame();
  Frame::RunPosted();
  RunStage(Stage::Layout);
  RunStage(Stage::Drawing);
  Frame::ResumeFrameEnds();
  Graveyard::BuryAll();
}

void Loop::Rest(std::chrono::steady_clock::time_point end) {
  Frame::TakeAnswersUntil(end);
}

void Loop::Run() {
  using Clock = std::chrono::steady_clock;
  static constexpr double LONGEST = 0.25;  // after a pause the app goes on, it doesn't catch up
  isRunning = true;
  auto last = Clock::now();
  while (isRunning) {
    const auto now = Clock::now();
    Step(std::min(std::chrono::duration<double>(now - last).count(), LONGEST));
    last = now;
    Rest(now + std::chrono::nanoseconds(1'000'000'000 / rate));
  }
}

void Loop::Quit() {
  isRunning = false;
}

void Loop::End() {
  // Destroyed hooks begin new tasks, and those make new objects: again until nothing is left.
  do {
    Frame::EndAllWaits();
    Scenes::DestroyAll();
    Graveyard::BuryAll();
  } while (Frame::EndAllWaits() > 0 || Scenes::HasAny());
  for (const auto step : EndSteps()) step();
  Graveyard::BuryAll();
  DestroySingletons();
  Frame::EndAllWaits();
  for (const auto step : LastSteps()) step();
  Frame::EndAllWaits();
  Frame::Reopen();
  ResetClocks();
  rate = USUAL_RATE;
}
}  // namespace Engine
