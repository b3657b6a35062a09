/*
 * Tells whether debugging aids are on. The kind of build is fixed when compiling, while the two
 * switches are read from stored preferences at each call and count as off until set.
 */
#include "app/core/log/DebugManager.h"

#include "app/core/storage/PlayerPrefUtils.h"

namespace Corvid {
static constexpr const char *IsDebugModeName = "isDebugMode", *IsDebugMenuVisibleName = "isDebugMenuVisible";

bool DebugManager::IsDebugBuild() {
#ifdef CORVID_CONFIG_RELEASE
  return false;
#else
  return true;
#endif
}

bool DebugManager::IsDebugMode() {
  return ExtendedPlayerPrefs::GetBool(IsDebugModeName, false);
}

void DebugManager::SetDebugMode(bool on) {
  // Leaves the storage alone when nothing changes, so each log line marks a real switch.
  if (on == IsDebugMode()) return;
  ExtendedPlayerPrefs::SetBool(IsDebugModeName, on);
  Log(LogLevel::Info, fmt::format("DebugManager {0} debug mode", on ? "enabled" : "disabled"));
}

bool DebugManager::IsDebugMenuVisible() {
  return ExtendedPlayerPrefs::GetBool(IsDebugMenuVisibleName, false);
}
}  // namespace Corvid
