#include "engine/device/Browser.h"

#include <SDL2/SDL_misc.h>
#include <fmt/format.h>

#include "engine/base/Log.h"
#include "engine/base/text/Text.h"
#include "engine/scene/Loop.h"

namespace Engine::Browser {
namespace {
// Opens the system's own browser or mail program, without a shell that could read an address as a command.
class Machine final : public Device {
 public:
  bool Show(const std::string& address) override {
    if (SDL_OpenURL(address.c_str()) == 0) return true;
    Log(LogLevel::Error, "No browser could be opened. Install xdg-utils and a browser.");
    return false;
  }
};

std::shared_ptr<Device> device = std::make_shared<Machine>();
const bool browserJoined = Loop::AfterManagers([] { device = std::make_shared<Machine>(); });

bool IsSafe(const std::string& address) {
  const std::string kind = ToLower(address.substr(0, address.find(':')));
  return address.size() > kind.size() + 1 && (kind == "https" || kind == "http" || kind == "mailto");
}

// The programs behind the system's opener read quotes and blanks in their own ways, so these go escaped.
std::string Escaped(const std::string& address) {
  static constexpr std::string_view PLAIN = "-._~:/?#[]@&+,;=%";
  std::string escaped;
  for (const unsigned char c : address)
    escaped += std::isalnum(c) || PLAIN.find(char(c)) != PLAIN.npos ? std::string(1, char(c))
                                                                    : fmt::format("%{:02X}", c);
  return escaped;
}
}  // namespace

void Use(std::shared_ptr<Device> other) {
  device = std::move(other);
}

bool Open(const std::string& address) {
  const std::string trimmed = Trim(address);
  return IsSafe(trimmed) && device->Show(Escaped(trimmed));
}
}  // namespace Engine::Browser
