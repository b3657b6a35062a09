// SystemInfo: what the start-up knows of one registered system, and the start of it.
#pragma once
#include "app/Corvid.h"
#include "app/core/startup/IStartupSystemAsync.h"

namespace Corvid {
// When a system whose start failed is started again.
enum class SystemStartupType {
  MINOR,        // never
  DESIRABLE,    // in further tries of its own step
  SIGNIFICANT,  // in each try of any step but its first
  MAJOR,        // in every try
  CRITICAL,     // in every try, and no step ends without it
};

class SystemInfo : public std::enable_shared_from_this<SystemInfo> {
 public:
  // Makes the system at its first start, if it doesn't exist before.
  using Maker = std::function<Ref<IStartupSystemAsync>()>;

  SystemStartupType StartupType = SystemStartupType::MINOR;
  std::string Name;
  int Step = 0;
  Ref<IStartupSystemAsync> System;
  Maker Make;
  std::optional<bool> Result;  // of the latest start

  // A system is enabled unless it says that it isn't needed.
  bool IsEnabled() const;
  bool HasFailed() const { return IsEnabled() && Result == false; }
  bool IsDue(int step, int attempt) const;
  Task<> StartupAsync();

 private:
  Task<bool> OnStartupAsync();
};
}  // namespace Corvid
