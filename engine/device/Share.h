// Share: the device's sheet, by which files and a text go to another app.
#pragma once
#include <memory>
#include <string>
#include <vector>

#include "engine/base/Task.h"
#include "engine/device/Files.h"

namespace Engine::Share {
struct File {
  Files::Path Path;  // it has to stay until the answer
  std::string Name;  // that the other app sees
};

struct Request {
  std::vector<File> Files;
  std::string Text;
  std::string Target;  // the id of an app; empty: the user chooses
};

struct Result {
  bool IsShared = false;
  std::string Target;  // where it went, if the sheet tells
};

// Always answers. This machine has no share sheet, so nothing is shared until somebody brings one.
Task<Result> Open(Request request);

class Device {
 public:
  virtual ~Device() = default;
  virtual Task<Result> Show(Request request) = 0;
};
// Brings a share sheet, until the app ends.
void Use(std::shared_ptr<Device> device);
}  // namespace Engine::Share
