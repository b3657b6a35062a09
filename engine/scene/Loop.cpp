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

// Drawing itself asks for frames where looks move. Half of them are enough for those.
static bool onlyLooksMoved = false;

static void DrawFrame() {
  static std::uint64_t drawnChanges = 0;
  onlyLooksMoved = changeCount == drawnChanges;
  RunStage(Loop::Stage::Drawing);
  drawnChanges = changeCount;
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
  DrawFrame();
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

// Finds how long the loop may sleep after a frame.
class Sleep {
 public:
  // To be called when a touch or an answer ended the sleep: more may follow.
  void Wake(double now) { movedAt = now; }
  // Answers for how many seconds no frame is needed. Frame hooks may wait for anything, so these stay few.
  double Find(double now);

 private:
  std::uint64_t seen = 0;
  double changedAt = 0, movedAt = 0;
};

double Sleep::Find(double now) {
  static constexpr double QUIET = 0.6;    // a caret that blinks every half a second never seems to rest
  static constexpr double LONGEST = 0.1;  // a countdown's ticks may be late by that
  if (std::exchange(seen, changeCount) != changeCount) {
    if (onlyLooksMoved) return std::min(2. / rate, Frame::GetSecondsToNextWait());
    // What has moved for a while may only pause, but a countdown's tick leads to nothing.
    if (now - changedAt < QUIET) movedAt = now;
    changedAt = now;
    return 0;
  }
  return now - movedAt < QUIET ? 0 : std::min(LONGEST, Frame::GetSecondsToNextWait());
}

void Loop::Run() {
  using Clock = std::chrono::steady_clock;
  using Seconds = std::chrono::duration<double>;
  static constexpr double LONGEST = 0.25;  // after a pause the app goes on, it doesn't catch up
  static Sleep sleep;
  const auto toSeconds = [](Clock::time_point time) { return Seconds(time.time_since_epoch()).count(); };
  isRunning = true;
  auto last = Clock::now();
  while (isRunning) {
    const auto now = Clock::now();
    Step(std::min(Seconds(now - last).count(), LONGEST));
    last = now;
    const auto after = [now](double seconds) {
      return now + std::chrono::duration_cast<Clock::duration>(Seconds(seconds));
    };
    const double seconds = sleep.Find(toSeconds(now)), frame = 1.0 / rate;
    if (seconds > frame) {
      sleepUntil(after(seconds));
      if (const auto woken = Clock::now(); woken < after(seconds)) sleep.Wake(toSeconds(woken));
    }
    Rest(after(frame));  // a mouse may end the sleep a thousand times a second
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
