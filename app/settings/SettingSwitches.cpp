/*
 * Sends the new state of a setting to analytics as the text "True" or "False", under the name that
 * the caller gives.
 */
#include "app/settings/SettingSwitches.h"

#include "app/services/AnalyticsManager.h"

namespace Corvid {
void SettingSwitch::ReportSetting(const char* name, bool on) {
  AnalyticsManager::TrackSettingsChangedEvent(name, on ? "True" : "False");
}
}  // namespace Corvid
