/*
 * Holds one stored setting for each KeyType except None. Until StartupAsync has filled the map,
 * GetValue answers false and SetValue does nothing.
 */
#include "app/ui/presentation/AdjustableVisualManager.h"

#include "app/services/AnalyticsManager.h"
#include "engine/base/text/Format.h"

namespace Corvid {

Task<bool> AdjustableVisualManager::StartupAsync() {
  // try_emplace leaves a setting alone that is already there. The `true` is its value as long as
  // the user has chosen none.
  for (const KeyType type : EnumValues<KeyType>())
    if (type != KeyType::None) visualSettings.try_emplace(type, true, GetPlayerPrefKey(type));
  co_return true;
}

std::string AdjustableVisualManager::GetPlayerPrefKey(KeyType type) {
  return Format("AdjustableVisualEnabled_{0}", type);
}

bool AdjustableVisualManager::GetValue(KeyType type) const {
  const auto setting = visualSettings.find(type);
  return setting != visualSettings.end() && setting->second.GetValue();
}

void AdjustableVisualManager::SetValue(KeyType type, bool value) {
  const auto setting = visualSettings.find(type);
  // Setting the same value again is neither tracked nor raised.
  if (setting == visualSettings.end() || setting->second.GetValue() == value) return;
  setting->second.SetValue(value);
  AnalyticsManager::TrackSettingsChangedEvent(AnalyticsConstants::GetVisualSettingsKey(EnumName(type)),
                                              value ? "True" : "False");
  // Raised after the value is stored, so a listener that calls GetValue gets the new one.
  OnValueChanged.Raise(type, value);
}
}  // namespace Corvid
