// AppTest: the app on fresh sample data, in frames that the test drives. It begins with the foundation alone
// (settings, terms, sandbox), which is all that widgets need; Start and StartSignedIn bring up the rest.
//
// An error that is logged fails the test, unless the test has allowed it.
#pragma once
#include <gtest/gtest.h>

#include "app/core/config/ConfigSection.h"
#include "app/launch/Launch.h"
#include "app/launch/Sight.h"
#include "engine/device/Http.h"
#include "engine/scene/Loop.h"
#include "engine/ui/Screen.h"
#include "engine/ui/input/Pointer.h"
#include "engine/ui/layout/Rectangle.h"
#include "sandbox/Switches.h"
#include "tests/sandbox/SampleFolder.h"

namespace Corvid {
struct LayoutTemplateData;

class AppTest : public testing::Test {
 protected:
  AppTest();
  ~AppTest() override;

  // ---- The app's life

  // Until it rests at the login or, with a session from before, has finished its start.
  static void Start();
  // As a sample collector, a "guest" or a "new" user, to the end of the start.
  void StartSignedIn(const std::string& user = "Marlow");
  // Ends the app and lays the foundation anew on the same data, with other lines of the settings if asked.
  void Restart(std::vector<std::string> qualifiers = {});
  // In place of the built-in value, until the app ends.
  static void SetSetting(ConfigSection section, std::string_view key, std::string value);

  // ---- Time

  // One frame, and a moment for the servers.
  static void Step();
  // So many seconds of the app's time, in frames of a tenth of a second at most.
  static void Pass(double seconds);
  // Until the condition holds. False if it never does.
  static bool Reach(const std::function<bool()>& condition);
  // Until no answer is awaited and nothing moves, or five seconds have passed with the servers at rest.
  static void Settle();
  template <class T>
  static T Await(const Task<T>& task) {
    EXPECT_TRUE(Reach([&] { return task.IsDone(); })) << "the task never ends";
    if constexpr (!std::is_void_v<T>) return task.Peek() ? *task.Peek() : T();
  }

  // ---- What a user does and sees

  // Waits until something shows these words. Shows tells at once.
  static bool Sees(const std::string& shown);
  static bool Shows(const std::string& words) { return bool(FindText(words)); }
  // Without an edition's own prefix: "HomeMenu".
  static std::string CurrentScene();
  // Goes there without a tap.
  static void Open(const LayoutTemplateData& screen);
  // A text, or an object by its name ("@Close"), as soon as it is there. It is scrolled to, and the test
  // fails if the tap can't reach it.
  static void Tap(const std::string& shown);
  // One after the other, each when the app rests.
  static void Choose(std::initializer_list<std::string> shown);
  // Whatever lies there, or nothing: also for taps that are meant to miss. The others wait as long as a hand
  // needs, this one comes at once.
  static void Tap(Vector2 pixel);
  static void Tap(const Ref<SceneObject>& object);
  static void Type(const std::string& text);
  static void PressBack();

  // ---- The servers

  Sandbox::Server& GetSandbox() const { return launch->GetSandbox(); }
  // Fault("store://*", "code 10011"). The kinds stand in sandbox/Faults.h.
  void Fault(const std::string& endpoint, std::string_view kind, int times = 1) const;
  void Switch(const std::function<void(Sandbox::Switches&)>& change) const;
  void ClearFaults() const;
  static void SetOnline(bool isOnline);

  // ---- The log

  // Errors that hold these words are expected from here on; without words, all.
  void AllowErrors(std::string words = {});
  // How many lines held them so far. Lines below warnings don't reach the log in tests.
  int CountLogged(std::string_view words) const;

  const Sandbox::SampleFolder data;
  std::unique_ptr<Launch> launch;

 private:
  struct Lines;
  std::shared_ptr<Lines> lines;
};
}  // namespace Corvid
