/*
 * Carries out the steps given before a picture and drives the frames that pass meanwhile. DoSteps
 * looks each step up in STEP_KINDS, lets the app come to rest where the step before may have moved
 * it, and calls the step's function. Those functions throw std::invalid_argument when they miss,
 * which DoSteps turns into a logged error and a false. RunFrame is the one place where time
 * advances, and Settle and the input steps are loops around it.
 */
#include "app/launch/PhotoSteps.h"

#include <chrono>

#include "app/core/startup/StartupManager.h"
#include "app/launch/Launch.h"
#include "app/launch/Options.h"
#include "app/launch/Sight.h"
#include "app/ui/loading/LoadingManager.h"
#include "engine/base/Changes.h"
#include "engine/base/PoolWork.h"
#include "engine/base/math/Number.h"
#include "engine/base/text/Text.h"
#include "engine/device/Http.h"
#include "engine/scene/Loop.h"
#include "engine/ui/Capture.h"
#include "engine/ui/Screen.h"
#include "engine/ui/input/Heed.h"
#include "engine/ui/input/Input.h"
#include "engine/ui/input/Keys.h"
#include "sandbox/Server.h"

namespace Corvid {
// Nothing sets it back, so the hurry lasts as long as the process.
static bool isHurried = false;

void HurryTime() {
  isHurried = true;
}

// While this holds, RunFrame keeps to real time even in a hurry, as a reply or a pool job doesn't
// come sooner for faster frames.
static bool IsAwaiting() {
  return Http::CountOpen() > 0 || IsPoolWorking();
}

void RunFrame() {
  using std::chrono::milliseconds;
  // A hurried frame moves the app on by 0.05 seconds but is given only 1 ms. Otherwise a frame has
  // 16 ms, about 60 a second. This is decided anew for each frame.
  const bool isFast = isHurried && !IsAwaiting();
  const auto next = std::chrono::steady_clock::now() + milliseconds(isFast ? 1 : 16);
  if (isFast)
    Loop::Step(0.05);
  else
    Loop::Step();
  Loop::Rest(next);
}

// An overlay that shows nothing is a wait too.
static bool IsHeld() {
  const Ref<LoadingManager> loading = LoadingManager::Instance();
  return loading && loading->IsFullScreenLoadingScreenDisplayed();
}

// Rest means 15 frames in a row without a change and without anything awaited; a single busy frame
// starts the count again. There are two limits: 20 seconds in all, and 4 seconds since something
// was last awaited. If the last request ends 3 seconds after the start, motion may go on until
// second 7; if it ends at 18, the limit is 20 and not 22.
bool Settle() {
  static constexpr int QUIET_FRAMES = 15;
  static constexpr double MOST_SECONDS = 20, MOST_MOVING_SECONDS = 4;  // the latter without anything awaited
  const double start = RealTime();
  double lastAwaited = start;
  for (int quiet = 0; quiet < QUIET_FRAMES;) {
    // Taken before the frame, so that whatever the frame changes shows as a difference.
    const std::uint64_t before = changeCount;
    RunFrame();
    const bool isAwaiting = IsAwaiting() || IsHeld();
    if (isAwaiting) lastAwaited = RealTime();
    if (RealTime() > std::min(start + MOST_SECONDS, lastAwaited + MOST_MOVING_SECONDS)) return false;
    quiet = changeCount == before && !isAwaiting ? quiet + 1 : 0;
  }
  return true;
}

// Both bounds are allowed values. Text that is no number fails in the same way as one out of
// range.
double ReadNumber(std::string_view option, std::string_view text, double least, double most) {
  const auto number = ParseNumber(text);
  if (number && *number >= least && *number <= most) return *number;
  throw std::invalid_argument(
      fmt::format("{} takes a number from {} to {}, not '{}'", option, least, most, text));
}

namespace {
void Require(bool condition, const std::string& otherwise) {
  if (!condition) throw std::invalid_argument(otherwise);
}

// "X,Y" from the upper left corner, in units.
std::optional<Vector2> ReadPixel(std::string_view text) {
  const std::vector<std::string> parts = Split(text, ',');
  if (parts.size() != 2) return std::nullopt;
  const auto x = ParseNumber(parts[0]), y = ParseNumber(parts[1]);
  if (!x || !y) return std::nullopt;
  // The text counts down from the top, the engine up from the bottom: on a screen 1170 units high,
  // "100,1100" is 70 units above the lower edge. The result is in pixels.
  return Vector2{*x, Screen::GetUnits().Y - *y} * Screen::GetPixelsPerUnit();
}

// At least one frame runs, even if nothing seems to be playing yet when this is called.
void PlayInput() {
  do RunFrame();
  while (Pointer::IsPlaying());
}

void TapStep(const Launch&, const std::string& target) {
  const auto pixel = FindText(target) ? std::nullopt : ReadPixel(target);  // "1,250" may be shown
  Aim aim = pixel ? AimAt(*pixel) : AimAt(target, Settle);
  // A tap on a text waits until it can't pass for a double tap, as a user reads first. A tap at a place comes
  // at once, as from a finger.
  if (!pixel && aim.Pixel && !Pointer::Heeds(*aim.Pixel)) {
    while (!Pointer::Heeds(*aim.Pixel)) RunFrame();
    // Frames have passed in the wait and the target may have moved, so the old pixel no longer
    // counts.
    aim = AimAt(target, Settle);
  }
  Require(aim.Pixel.has_value(), aim.Miss);
  Pointer::Tap(*aim.Pixel);
  PlayInput();
}

// The duration is optional: "400,600:100,600" gets "0.3" as its third part. ReadPixel is tried on
// both places first, so that reading them again below can't come up empty.
void DragStep(const Launch&, const std::string& way) {
  std::vector<std::string> parts = Split(way, ':');
  if (parts.size() == 2) parts.emplace_back("0.3");
  Require(parts.size() == 3 && ReadPixel(parts[0]) && ReadPixel(parts[1]),
          "it takes two places: 400,600:100,600");
  const Vector2 from = *ReadPixel(parts[0]);
  const std::vector<Ref<SceneObject>> hits = ObjectsAt(from);
  Require(!hits.empty() && Pointer::FindUp<DragHandler>(hits.front()), "nothing can be dragged there");
  Pointer::Drag(from, *ReadPixel(parts[1]), ReadNumber("a drag", parts[2], 0, 60));
  PlayInput();
}

void TypeStep(const Launch&, const std::string& text) {
  Require(bool(Keys::GetTypist()), "no field is in use. Tap one first");
  Pointer::Type(text);
  PlayInput();
}

void BackStep(const Launch&, const std::string&) {
  Input::Play([] { Keys::Press({Key::Back}); });
  PlayInput();
}

void LinkStep(const Launch&, const std::string& link) {
  Require(bool(StartupManager::Instance()), "a link needs the running app: picture home FILE.png");
  // The task isn't awaited here. The step counts as setting things in motion, so DoSteps settles
  // after it.
  Forget(Launch::OpenLink(link));
}

// The seconds are real ones. In a hurry, more than that much motion can pass meanwhile.
void WaitStep(const Launch&, const std::string& seconds) {
  for (const double end = RealTime() + ReadNumber("it", seconds, 0, 600); RealTime() < end;) RunFrame();
}

// The last character is the unit, the rest the amount: "2d" gives 2 * 86,400 = 172,800 seconds. As
// the amount can't be negative, the clock only goes forward.
void ClockStep(const Launch&, const std::string& span) {
  static const std::map<char, double> UNITS{{'s', 1}, {'m', 60}, {'h', 3600}, {'d', 86'400}};
  Require(!span.empty() && UNITS.contains(span.back()), "it takes a span with its unit: 90s, 20m, 3h, 2d");
  const double amount = ReadNumber("it", span.substr(0, span.size() - 1), 0, 100'000);
  SetUtcNow(UtcNow() + TimeSpan::FromSeconds(amount * UNITS.at(span.back())));
}

void FaultStep(const Launch& launch, const std::string& fault) {
  std::vector<std::string> parts = Split(fault, '=');
  if (parts.size() == 2) parts.emplace_back("1");
  const auto kind = parts.size() == 3 ? Sandbox::FaultKind::Parse(parts[1]) : std::nullopt;
  // This has to come before parts[2] is read: a value without "=" has a single part, but then
  // there is no kind either and the step ends here.
  Require(kind.has_value(), "it takes an endpoint and a kind that --help lists: 'store://*=status 500'");
  const int times = parts[2] == "always" ? Sandbox::Faults::ALWAYS : int(ReadNumber("it", parts[2], 1, 1000));
  launch.GetSandbox().Fault(parts[0], *kind, times);
}

void OfflineStep(const Launch&, const std::string&) {
  Http::SetOnline(false);
}

void OnlineStep(const Launch&, const std::string&) {
  Http::SetOnline(true);
}

void ShotStep(const Launch&, const std::string& file) {
  Require(SavePng(Capture(), file), "the file can't be written");
}

void TextsStep(const Launch&, const std::string&) {
  fmt::print("{}\n", DescribeScreen());
}

// Kinds take a value and set the app in motion unless their row says otherwise. A new step needs a
// row here to be found by its option.
constexpr StepKind STEP_KINDS[] = {
    {.Option = "--tap", .Do = TapStep},
    {.Option = "--drag", .Do = DragStep},
    {.Option = "--type", .Do = TypeStep},
    {.Option = "--back", .Do = BackStep, .HasValue = false},
    {.Option = "--link", .Do = LinkStep},
    {.Option = "--wait", .Do = WaitStep, .SetsInMotion = false},
    {.Option = "--clock", .Do = ClockStep},
    {.Option = "--fault", .Do = FaultStep, .SetsInMotion = false},
    {.Option = "--offline", .Do = OfflineStep, .HasValue = false, .SetsInMotion = false},
    {.Option = "--online", .Do = OnlineStep, .HasValue = false, .SetsInMotion = false},
    {.Option = "--shot", .Do = ShotStep, .SetsInMotion = false},
    {.Option = "--texts", .Do = TextsStep, .HasValue = false, .SetsInMotion = false},
};
}  // namespace

// The pointer leads into the constant table and stays valid. It is null for an unknown option.
const StepKind* FindStepKind(std::string_view option) {
  const auto found = std::ranges::find(STEP_KINDS, option, &StepKind::Option);
  return found == std::end(STEP_KINDS) ? nullptr : found;
}

// Every option must be one that the table has, since the lookup isn't checked here. The first step
// waits for rest as well, because whatever was shown before may still move. Settle's answer isn't
// used: a screen that never rests costs its time limit, and then the step is tried anyway.
bool DoSteps(const Launch& launch, const std::vector<Step>& steps) {
  bool mayMove = true;
  for (const Step& step : steps) {
    const StepKind& kind = *FindStepKind(step.Option);
    if (mayMove && step.Option != "--wait") Settle();  // a wait is for seeing what still moves
    try {
      // Only a miss is caught; any other exception passes through to the caller. The steps after a
      // miss aren't done.
      kind.Do(launch, step.Value);
    } catch (const std::invalid_argument& miss) {
      Log(LogLevel::Error, fmt::format("{} '{}' fails: {}", step.Option, step.Value, miss.what()));
      return false;
    }
    // This is for the next step. After "--wait 1" it is false, so a "--shot" that follows catches
    // the app in mid-motion instead of letting it settle first.
    mayMove = kind.SetsInMotion;
  }
  if (mayMove) Settle();
  return true;
}
}  // namespace Corvid
