// DebugManager: the switches that show developers more than users see.
#pragma once
#include "app/Corvid.h"

namespace Corvid {
class DebugManager {
 public:
  static bool IsDebugBuild();
  // Both switches are remembered between runs.
  static bool IsDebugMode();
  static void SetDebugMode(bool on);
  static bool IsDebugMenuVisible();

  static constexpr bool TrimLogs = true, LogWebRequestsHeaders = false, LogAnalytics = true;
};
}  // namespace Corvid
