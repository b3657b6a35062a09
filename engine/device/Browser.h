// Browser: opens addresses outside the app.
#pragma once
#include <memory>
#include <string>

namespace Engine::Browser {
// Opens web pages and mail addresses only, wherever the address came from. False for any other address, and
// when nothing on this machine can show it.
bool Open(const std::string& address);

class Device {
 public:
  virtual ~Device() = default;
  virtual bool Show(const std::string& address) = 0;
};
// Puts another browser in place of this machine's, until the app ends.
void Use(std::shared_ptr<Device> device);
}  // namespace Engine::Browser
