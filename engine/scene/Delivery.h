// Delivery: content that may still have to come over the network. Here all of it is on the device.
#pragma once
#include <cstdint>
#include <functional>
#include <string>

#include "engine/base/Task.h"

namespace Engine {
class Delivery : public std::enable_shared_from_this<Delivery> {
 public:
  struct Result {
    bool IsComplete = false;
    std::string Error;
  };
  using Progress = std::function<void(double share)>;

  virtual ~Delivery() = default;
  // Bytes that a label's content still needs.
  virtual Task<std::int64_t> PendingSize(std::string label);
  virtual Task<Result> Download(std::string label, Progress progress);

  static Delivery& Current();
  // Another one, until the app ends. Null brings back the device's own.
  static void Use(std::shared_ptr<Delivery> other);
};
}  // namespace Engine
