// What the device tells the app, and what the app asks of it.
#include <SDL2/SDL_events.h>
#include <gmock/gmock.h>

#include "engine/base/text/TimeZone.h"
#include "engine/device/Files.h"
#include "engine/device/Phone.h"
#include "engine/device/Recording.h"
#include "engine/scene/Loop.h"
#include "tests/TestFolder.h"

using namespace Engine;
using testing::ElementsAre;

namespace {
class Witness : public Listener {
 public:
  Witness() {
    Listen(Phone::FocusChanged, &Witness::Focus);
    Listen(Phone::PauseChanged, &Witness::Pause);
    Listen(Phone::LowMemory, &Witness::Low);
    Listen(Phone::QuitBegun, &Witness::Quit);
  }
  std::vector<std::string> Heard;

 private:
  void Focus(bool has) { Heard.push_back(has ? "focus" : "no focus"); }
  void Pause(bool sleeps) {
    Heard.push_back(sleeps ? "sleeps" : "wakes");
    Preferences.SetInt("slept", 1);
  }
  void Low() { Heard.push_back("low memory"); }
  void Quit() { Heard.push_back(Phone::IsQuitting() ? "quits" : "?"); }
};

void Tell(Uint32 type, Uint8 window = 0) {
  SDL_Event event{};
  event.type = type;
  event.window.event = window;
  Phone::Hear(event);
}
}  // namespace

TEST(Phone, TellsWhatHappensToTheApp) {
  const auto keeper = std::make_shared<RecordingKeeper>();
  Preferences.Use(keeper);
  const Ref<Witness> witness = new Witness;
  Tell(SDL_WINDOWEVENT, SDL_WINDOWEVENT_FOCUS_GAINED);
  Tell(SDL_WINDOWEVENT, SDL_WINDOWEVENT_FOCUS_LOST);
  Tell(SDL_APP_LOWMEMORY);
  Tell(SDL_APP_DIDENTERBACKGROUND);
  EXPECT_EQ(keeper->Stored, 1);
  Tell(SDL_APP_WILLENTERFOREGROUND);
  Tell(SDL_QUIT);
  Tell(SDL_QUIT);
  EXPECT_THAT(witness->Heard, ElementsAre("focus", "no focus", "low memory", "sleeps", "wakes", "quits"));
  witness.Destroy();
  Loop::End();
  EXPECT_FALSE(Phone::IsQuitting());
}

TEST(Phone, TravelsWithItsUser) {
  for (const char* zone : {"Asia/Tokyo", "America/New_York"}) {
    setenv("TZ", zone, 1);
    Tell(SDL_WINDOWEVENT, SDL_WINDOWEVENT_FOCUS_GAINED);
    EXPECT_EQ(TimeZone::Device().Name(), zone);
  }
  unsetenv("TZ");
  TimeZone::FindDevice();
}

TEST(Phone, KnowsItself) {
  const TestFolder folder;
  Files::SetDataFolder(folder.Path);
  EXPECT_GT(Phone::GetMemory(), 100);
  EXPECT_EQ(Phone::GetSystem(), "Linux");
  for (const std::string& text : {Phone::GetModel(), Phone::GetSystemVersion()})
    EXPECT_TRUE(!text.empty() && text.find_first_of("\r\n\"") == text.npos) << text;
  const std::string id = Phone::GetDeviceId();
  EXPECT_EQ(id.size(), 36);
  Loop::End();
  EXPECT_EQ(Phone::GetDeviceId(), id);
  Loop::End();
  Files::Write("device-id", "damaged\r\n");  // no header could hold it
  EXPECT_EQ(Phone::GetDeviceId().size(), 36);
}

TEST(Browser, OpensPagesAndMailAlone) {
  const auto browser = std::make_shared<RecordingBrowser>();
  Browser::Use(browser);
  for (const char* address :
       {"https://a.test/x?q=1&r=%20", " HTTP://a.test/'$(id)' \"b\" ", "mailto:a@b.test?subject=Hi"})
    EXPECT_TRUE(Browser::Open(address)) << address;
  for (const char* address :
       {"", "https:", "--help", "file:///etc/passwd", "javascript:alert(1)", "/bin/sh", "app://home"})
    EXPECT_FALSE(Browser::Open(address)) << address;
  EXPECT_THAT(browser->Opened,
              ElementsAre("https://a.test/x?q=1&r=%20", "HTTP://a.test/%27%24%28id%29%27%20%22b%22",
                          "mailto:a@b.test?subject=Hi"));
  Loop::End();
}

TEST(Tilt, RestsWhereNothingMeasuresIt) {
  Tilt::SetOn(true);
  EXPECT_FALSE(Tilt::IsSupported() || Tilt::IsOn());
  EXPECT_EQ(Tilt::Read().Attitude, Quaternion());

  const auto sensor = std::make_shared<RecordingSensor>();
  sensor->Now.Gravity = {0, -1, 0};
  Tilt::Use(sensor);
  EXPECT_EQ(Tilt::Read().Gravity, Vector3());
  Tilt::SetOn(true);
  EXPECT_TRUE(Tilt::IsOn() && sensor->On);
  EXPECT_EQ(Tilt::Read().Gravity, sensor->Now.Gravity);
  Loop::End();
  EXPECT_FALSE(Tilt::IsSupported() || sensor->On);
}
