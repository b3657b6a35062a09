#include "engine/scene/Loop.h"

#include <vector>

#include "engine/base/Changes.h"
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

static void (*sleepUntil)(std::chrono::steady_clock::time_point) = &Frame::TakeAnswersUntil;

bool Loop::SleepBy(void (*sleep)(std::chrono::steady_clock::time_point end)) {
  sleepUntil = sleep;
  return true;
}

// Answers for how many seconds no frame is needed. Frame hooks may wait for anything, so these stay few. What
// has moved for a while may only pause, but a countdown's tick leads to nothing.
static double FindSleep() {
  static constexpr double QUIET = 0.5, LONGEST = 0.1;
  static std::uint64_t seen = 0;
  static double begunAt = 0, changedAt = 0;
  const double now = RealTime(), quiet = now - changedAt;
  if (std::exchange(seen, changeCount) != changeCount) {
    if (std::abs(quiet) > QUIET) begunAt = now;
    changedAt = now;
    return 0;
  }
  return quiet < std::min(QUIET, changedAt - begunAt) ? 0 : std::min(LONGEST, Frame::GetSecondsToNextWait());
}

void Loop::Run() {
  using Clock = std::chrono::steady_clock;
  using Seconds = std::chrono::duration<double>;
  static constexpr double LONGEST = 0.25;  // after a pause the app goes on, it doesn't catch up
  isRunning = true;
  auto last = Clock::now();
  while (isRunning) {
    const auto now = Clock::now();
    Step(std::min(Seconds(now - last).count(), LONGEST));
    last = now;
    const auto until = [now](double seconds) {
      return now + std::chrono::duration_cast<Clock::duration>(Seconds(seconds));
    };
    const double sleep = FindSleep(), frame = 1.0 / rate;
    sleep > frame ? sleepUntil(until(sleep)) : Rest(until(frame));
  }
}

void Loop::Quit() {
  isRunning = false;
}

void Loop::End() {
  // Hooks of destroyed objects may begin tasks, and those make new objects: again until nothing is left.
  do {
    Frame::EndAllWaits();
    Scenes::DestroyAll();
    Graveyard::FreeAll();
  } while (Frame::EndAllWaits() > 0 || Scenes::HasAny());
  for (const auto step : EndSteps()) step();
  Graveyard::FreeAll();
  DestroySingletons();
  Frame::EndAllWaits();
  for (const auto step : LastSteps()) step();
  Frame::EndAllWaits();
  Frame::Reopen();
  ResetClocks();
  rate = USUAL_RATE;
}
}  // namespace Engine
