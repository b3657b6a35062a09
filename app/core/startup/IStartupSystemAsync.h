// IStartupSystemAsync: a long-lived service as the start-up sequence sees it.
#pragma once
#include "app/Corvid.h"

namespace Corvid {
class IStartupSystemAsync {
 public:
  // Unset while that isn't known. A system that isn't needed is neither started nor reported.
  virtual std::optional<bool> IsEnabled() const { return true; }
  // False when the start failed. An exception counts the same.
  virtual Task<bool> StartupAsync() = 0;

 protected:
  ~IStartupSystemAsync() = default;
};
}  // namespace Corvid
