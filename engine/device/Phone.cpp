/*
 * Answers questions about the device through one Device object, which Use can replace, and turns
 * SDL's events into those of the app. Hear sorts the events: an end goes to Quit, sleeping and
 * waking to Pause, and a change of focus to HearWindow. The device id, the version and the
 * quitting flag are kept here, apart from the Device. After the managers a fresh Machine takes
 * over, and the id and the flag are reset.
 */
#include "engine/device/Phone.h"

#include <SDL2/SDL.h>

#include "engine/base/Crypto.h"
#include "engine/base/text/Text.h"
#include "engine/base/text/TimeZone.h"
#include "engine/device/Files.h"
#include "engine/device/Preferences.h"
#include "engine/scene/Loop.h"

namespace Engine::Phone {
namespace {
// A file that can't be opened gives an empty text, for which Model then answers "PC".
std::string ReadLine(const char* file) {
  std::ifstream stream(file);
  std::string line;
  std::getline(stream, line);
  return Trim(line);
}

std::string ReadSystemName() {
  static constexpr std::string_view NAME = "PRETTY_NAME=\"";
  std::ifstream stream("/etc/os-release");
  // NAME includes the opening quote, so PRETTY_NAME="Linux 5" gives Linux 5. A value without
  // quotes is not found.
  for (std::string line; std::getline(stream, line);)
    if (line.starts_with(NAME)) return line.substr(NAME.size(), line.rfind('"') - NAME.size());
  return "";
}

// A computer on a desk, which has neither a motor to buzz with nor a keyboard on its screen.
class Machine final : public Device {
 public:
  // SDL counts in megabytes.
  int Memory() override { return SDL_GetSystemRAM(); }
  // Model and version are read once, since every request names them.
  std::string Model() override {
    static const std::string name = ReadLine("/sys/devices/virtual/dmi/id/product_name");
    return name.empty() ? "PC" : name;
  }
  std::string Type() override { return "Desktop"; }
  std::string System() override { return SDL_GetPlatform(); }
  std::string SystemVersion() override {
    static const std::string name = ReadSystemName();
    return name.empty() ? System() : name;
  }
  void Buzz() override {}
  int KeyboardHeight() override { return 0; }
};

std::shared_ptr<Device> device = std::make_shared<Machine>();
std::string deviceId, appVersion;
bool isQuitting = false;

const bool phoneJoined = Loop::AfterManagers([] {
  device = std::make_shared<Machine>();
  deviceId.clear();
  isQuitting = false;
});

void Pause(bool sleeps) {
  // Listeners come first, so that what they change on going to sleep is still stored below.
  PauseChanged.Raise(sleeps);
  if (!sleeps) return;
  // A sleeping app may never wake again, so everything is stored now.
  Preferences.StoreChanges();
  Secrets.StoreChanges();
}

void HearWindow(Uint8 event) {
  switch (event) {
    case SDL_WINDOWEVENT_FOCUS_GAINED:
      // Done before the event, so that listeners already find the new zone.
      TimeZone::FindDevice();  // the user may have travelled
      return FocusChanged.Raise(true);
    case SDL_WINDOWEVENT_FOCUS_LOST:
      return FocusChanged.Raise(false);
  }
}
}  // namespace

// Must not be null, since the getters call the device without a check.
void Use(std::shared_ptr<Device> other) {
  device = std::move(other);
}

int GetMemory() {
  return device->Memory();
}
std::string GetModel() {
  return device->Model();
}
std::string GetType() {
  return device->Type();
}
std::string GetSystem() {
  return device->System();
}
std::string GetSystemVersion() {
  return device->SystemVersion();
}

// A damaged id would spoil the headers of all requests.
static bool IsGuid(const std::string& text) {
  // Capital letters count as damage too.
  return text.size() == 36 && text.find_first_not_of("0123456789abcdef-") == text.npos;
}

// Reads the file only while no id is in memory. A missing or damaged id is replaced by a new one,
// which is written at once, so later runs find the same id.
std::string GetDeviceId() {
  static constexpr const char* FILE = "device-id";
  if (deviceId.empty()) deviceId = Files::Read(FILE).value_or("");
  if (!IsGuid(deviceId)) Files::Write(FILE, deviceId = NewGuid());
  return deviceId;
}

std::string GetAppVersion() {
  return appVersion;
}
void SetAppVersion(std::string version) {
  appVersion = std::move(version);
}

void Buzz() {
  device->Buzz();
}

bool IsKeyboardShown() {
  return GetKeyboardHeight() > 0;
}
int GetKeyboardHeight() {
  return device->KeyboardHeight();
}

void Quit() {
  // The flag is set before the event is raised, so a listener that calls Quit again returns here,
  // and QuitBegun is raised once. Listeners are heard before the loop is told to end.
  if (std::exchange(isQuitting, true)) return;
  QuitBegun.Raise();
  Loop::Quit();
}
bool IsQuitting() {
  return isQuitting;
}

// Events of other kinds are passed over.
void Hear(const SDL_Event& event) {
  switch (event.type) {
    case SDL_QUIT:
    case SDL_APP_TERMINATING:
      return Quit();
    case SDL_APP_LOWMEMORY:
      return LowMemory.Raise();
    case SDL_APP_DIDENTERBACKGROUND:
      return Pause(true);
    case SDL_APP_WILLENTERFOREGROUND:
      return Pause(false);
    case SDL_WINDOWEVENT:
      return HearWindow(event.window.event);
  }
}
}  // namespace Engine::Phone
