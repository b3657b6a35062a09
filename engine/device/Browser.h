// Browser: opens addresses outside the app.
#pragma once
#include <memory>
#include <string>

namespace Engine::Browser {
// Only web pages and mail, wherever the address came from. False when it is none, or nothing here can show
// it.
bool Open(const std::string& address);

class Device {
 public:
  virtual ~Device() = default;
  virtual bool Show(const std::string& address) = 0;
};
// Another than this machine's browser, until the app ends.
void Use(std::shared_ptr<Device> device);
}  // namespace Engine::Browser
