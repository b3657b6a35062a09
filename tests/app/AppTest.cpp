/*
 * Runs the app inside a test, frame by frame. Time passes in RunFrame, which steps the loop and
 * then gives workers and servers a little real time; Step, Pass, Reach and Settle are built on it.
 * Taps, typing and the back key are queued as input and played out over such frames, and a tap on
 * a text or object first looks for its place on the screen. Restart lays the foundation, for the
 * constructor too, and has to come before either start.
 */
#include "tests/app/AppTest.h"

#include "app/core/config/IniSettings.h"
#include "app/core/startup/StartupManager.h"
#include "app/ui/navigation/LayoutTemplateData.h"
#include "app/ui/navigation/NavigationManager.h"
#include "app/ui/navigation/Navigator.h"
#include "app/ui/navigation/TransitionManager.h"
#include "engine/base/Changes.h"
#include "engine/base/Logged.h"
#include "engine/base/PoolWork.h"
#include "engine/base/Singleton.h"
#include "engine/ui/input/Heed.h"
#include "engine/ui/input/Input.h"
#include "engine/ui/input/Keys.h"
#include "sandbox/HttpPort.h"
#include "sandbox/Server.h"

namespace Corvid {
struct AppTest::Lines {
  std::vector<std::string> All, Allowed;

  void Add(const LogEntry& entry) {
    All.push_back(entry.Text);
    const auto allows = [&](const std::string& words) { return entry.Text.find(words) != words.npos; };
    // Checked as the entry arrives, so words that are allowed afterwards don't excuse it.
    if (entry.Level >= LogLevel::Error && std::ranges::none_of(Allowed, allows))
      ADD_FAILURE() << "An error was logged (AllowErrors expects one): " << entry.Text;
  }
};

namespace {
// A singleton owns the listener to the log, which so ends with the app.
class LogReader : public Singleton<LogReader> {};

// The time of a test goes by its frames, and a busy machine is slow to answer. So the next frame waits a
// little for answers and workers, but not for answers that the test holds back.
void RunFrame(double seconds) {
  static constexpr int MOST_MS = 50;
  Loop::Step(seconds);
  // Held requests don't count: with three carried and three held the next frame comes at once,
  // while a fourth that isn't held is waited for, up to 50 sleeps of a millisecond.
  const auto isAwaiting = [] {
    return !HasDelivered() && (IsPoolWorking() || Http::CountCarried() > Sandbox::HttpPort::CountHeld());
  };
  int waited = 0;
  do std::this_thread::sleep_for(std::chrono::milliseconds(1));  // some things go by the device's clock
  while (++waited < MOST_MS && isAwaiting());
}
}  // namespace

AppTest::AppTest() : lines(std::make_shared<Lines>()) {
  Restart();
}

AppTest::~AppTest() {
  // Members go in reverse order, so without this the lines would be released before the app has
  // ended.
  launch.reset();
}

void AppTest::Restart(std::vector<std::string> qualifiers) {
  // The old app has to end first: assigning the new one alone would build it while the old one
  // still runs on the same folder.
  launch.reset();
  qualifiers.emplace_back("quiet");
  launch = std::make_unique<Launch>(data.Path, std::move(qualifiers));
  // The listener ended with the last app, so each restart adds it again. It shares the lines,
  // which therefore keep their entries and allowed words across restarts.
  Logged().Add(LogReader::Instance(), [lines = lines](const LogEntry& entry) { lines->Add(entry); });
  Screen::SetPixels({540, 1170});
  Launch::PrepareForWidgets();
}

void AppTest::Start() {
  Launch::Boot();
  ASSERT_TRUE(Reach([] { return StartupManager::IsAtLogin() || StartupManager::IsFinished(); }))
      << "the app doesn't come as far as the login: " << testing::PrintToString(WhoWaits());
  Settle();
}

void AppTest::StartSignedIn(const std::string& user) {
  launch->StoreSampleSession(user);
  Launch::Boot();
  ASSERT_TRUE(Reach(&StartupManager::IsFinished))
      << "the app doesn't finish its start: " << testing::PrintToString(WhoWaits());
  Settle();
}

void AppTest::SetSetting(ConfigSection section, std::string_view key, std::string value) {
  IniSettings::Set(section, key, std::move(value));
}

void AppTest::Step() {
  RunFrame(1.0 / 60);
}

void AppTest::Pass(double seconds) {
  // Up to a second runs at 60 frames a second, longer times at no less than ten. So 0.5 seconds
  // take 30 frames, 5 seconds take 60 of a twelfth each, and 35 seconds take 350 of a tenth.
  const int frames = int(std::ceil(std::max(seconds * 10, std::min(seconds, 1.0) * 60)));
  for (int i = 0; i < frames; ++i) RunFrame(seconds / frames);
}

bool AppTest::Reach(const std::function<bool()>& condition) {
  static constexpr int MOST_FRAMES = 20'000;
  for (int i = 0; i < MOST_FRAMES; ++i) {
    if (condition()) return true;
    Step();
  }
  return false;
}

void AppTest::Settle() {
  static constexpr int QUIET_FRAMES = 20, MOST_MOVING_FRAMES = 300;
  int quiet = 0, moving = 0;
  Reach([&, seen = changeCount]() mutable {
    const Ref<TransitionManager> transitions = TransitionManager::Instance();
    const bool isAsking = Http::CountOpen() > 0;
    const bool isCovered = transitions && transitions->IsCovering();
    const bool isWorking = isAsking || isCovered || IsPoolWorking();
    // The exchange stands before the && so that it runs in every frame; otherwise changes made
    // during work would be counted only once the work is over. A single change or any work starts
    // the 20 quiet frames anew.
    quiet = std::exchange(seen, changeCount) == changeCount && !isWorking ? quiet + 1 : 0;
    // An open request sets this back to 0, so a slow answer doesn't use up the 300 frames, which
    // are five seconds. An animation without end does use them up, and Settle then returns without
    // failing the test.
    moving = isAsking ? 0 : moving + 1;
    return quiet >= QUIET_FRAMES || moving >= MOST_MOVING_FRAMES;
  });
}

bool AppTest::Sees(const std::string& shown) {
  return Reach([&] { return bool(FindText(shown)); });
}

std::string AppTest::CurrentScene() {
  const std::string name = NavigationManager::Instance()->GetMostRecentlyViewedSceneName();
  // Without a hyphen, find gives npos, and adding 1 wraps to 0, so the whole name is returned.
  return name.substr(name.find('-') + 1);
}

void AppTest::Open(const LayoutTemplateData& screen) {
  Navigator::Open(screen);
  Settle();
}

static void PlayInput() {
  do RunFrame(1.0 / 60);
  while (Pointer::IsPlaying());
  RunFrame(1.0 / 60);
}

// A tap waits, or it would count as the second half of a double tap, or come before the eye could see its
// aim.
static void PauseBeforeTap(Vector2 pixel) {
  while (!Pointer::Heeds(pixel)) RunFrame(0.1);
}

void AppTest::Tap(Vector2 pixel) {
  Pointer::Tap(pixel);
  PlayInput();
}

void AppTest::Tap(const std::string& shown) {
  Aim aim = AimAt(shown, Settle);
  // A text may still be on its way, so it is waited for and aimed at once more. Names with @ are
  // left out, because Sees looks for words.
  if (!aim.Pixel && !shown.starts_with('@') && Sees(shown)) aim = AimAt(shown, Settle);
  if (aim.Pixel && !Pointer::Heeds(*aim.Pixel)) {
    PauseBeforeTap(*aim.Pixel);
    // Frames have passed during the pause, so the target may have moved.
    aim = AimAt(shown, Settle);
  }
  ASSERT_TRUE(aim.Pixel) << "'" << shown << "' can't be tapped: " << aim.Miss << "\n" << DescribeScreen();
  Tap(*aim.Pixel);
}

void AppTest::Tap(const Ref<SceneObject>& object) {
  const auto findMiddle = [&] { return object->Get<Rectangle>()->GetOnScreen().Center(); };
  PauseBeforeTap(findMiddle());
  Tap(findMiddle());
}

void AppTest::Choose(std::initializer_list<std::string> things) {
  for (const std::string& thing : things) {
    Tap(thing);
    // A failed ASSERT leaves only Tap itself, so the rest of the list has to be stopped here.
    if (HasFatalFailure()) return;
    Settle();
  }
}

void AppTest::Type(const std::string& text) {
  Pointer::Type(text);
  PlayInput();
}

void AppTest::PressBack() {
  Input::Play([] { Keys::Press({Key::Back}); });
  PlayInput();
}

void AppTest::Fault(const std::string& endpoint, std::string_view kind, int times) const {
  GetSandbox().Fault(endpoint, Sandbox::FaultKind::Parse(kind).value(), times);
}

void AppTest::Switch(const std::function<void(Sandbox::Switches&)>& change) const {
  GetSandbox().Switch(change);
}

void AppTest::ClearFaults() const {
  Switch([](Sandbox::Switches& switches) { switches.Faults.Clear(); });
}

void AppTest::SetOnline(bool isOnline) {
  Http::SetOnline(isOnline);
}

void AppTest::AllowErrors(std::string words) {
  lines->Allowed.push_back(std::move(words));
}

int AppTest::CountLogged(std::string_view words) const {
  return int(
      std::ranges::count_if(lines->All, [words](const auto& line) { return line.find(words) != line.npos; }));
}
}  // namespace Corvid
