/*
 * Keeps one setting as an int beside its real type and an enabled flag, and stores the value and
 * the flag in the preferences as a small JSON object. The constructor takes the value from an
 * older bare entry, else from the JSON, else from the default. SetValue stores each change at
 * once, while the enabled state also depends on a parent that is looked up by key through
 * AppSettings.
 */
#include "app/core/settings/AppSettingsPlayerPref.h"

#include "app/core/log/AppLog.h"
#include "app/core/settings/AppSettings.h"
#include "engine/base/TypeName.h"
#include "engine/base/records/Record.h"
#include "engine/device/Preferences.h"

namespace Corvid {
static constexpr const char *APP_SETTING_PREFIX = "ASPP_", *VALUE = "mySaveSavedValue",
                            *ENABLED = "isEnabled";

AppSettingsPlayerPref::AppSettingsPlayerPref(const std::type_info& type, int defaultValue,
                                             const std::string& playerPrefKey, std::string parentID)
    : type(&type),
      myPlayerPrefsKey(APP_SETTING_PREFIX + playerPrefKey),
      myParentID(std::move(parentID)),
      myDefaultValue(defaultValue),
      value(defaultValue) {
  if (Preferences.Has(playerPrefKey)) {
    const int older = Preferences.GetInt(playerPrefKey, defaultValue);
    // For a flag only 1 counts as true: an older 2 becomes 0 there, but stays 2 for an
    // enumeration.
    value = type == typeid(bool) ? older == 1 : older;
    Preferences.Delete(playerPrefKey);
  } else if (Preferences.Has(myPlayerPrefsKey)) {
    Load(Preferences.GetText(myPlayerPrefsKey));
    return;
  }
  Save();
}

// A text that can't be read leaves the defaults.
void AppSettingsPlayerPref::Load(const std::string& text) {
  const std::optional<Json> saved = ParseJson(text);
  if (!saved || !saved->is_object()) return;
  // Save writes flags as JSON booleans and other values as numbers, so both are accepted: true
  // becomes 1.
  const auto read = [&](const char* key, int otherwise) {
    const Json* field = saved->get_object().if_contains(key);
    if (field && field->is_bool()) return int(field->get_bool());
    return field && field->is_int64() ? int(field->get_int64()) : otherwise;
  };
  value = read(VALUE, 0);
  isEnabled = read(ENABLED, true);
}

void AppSettingsPlayerPref::Save() const {
  const Json stored = *type == typeid(bool) ? Json(value != 0) : Json(value);
  Preferences.SetText(myPlayerPrefsKey,
                      serialize(boost::json::object{{VALUE, stored}, {ENABLED, isEnabled}}));
}

bool AppSettingsPlayerPref::SetValue(int next, const std::type_info& given) {
  if (given != *type) {
    AppLog::LogError(
        fmt::format(" Type Miss Match {0} cannot be saved as {1}", TypeName(*type), TypeName(given)));
    return false;
  }
  value = next;
  Save();
  return true;
}

void AppSettingsPlayerPref::ResetSetting() {
  SetValue(myDefaultValue, *type);
}

bool AppSettingsPlayerPref::GetIsEnabled() const {
  return isEnabled && (myParentID.empty() || AppSettings::GetEnabledForSetting(myParentID));
}

// Without saveState the flag isn't stored yet, but the next successful SetValue stores it too,
// since Save writes both fields.
void AppSettingsPlayerPref::SetIsEnabled(bool state, bool saveState) {
  isEnabled = state;
  if (saveState) Save();
}
}  // namespace Corvid
