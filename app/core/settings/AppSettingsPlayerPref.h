// AppSettingsPlayerPref: one setting of the user's, a flag or an enumeration, and whether it can be changed.
#pragma once
#include "app/Corvid.h"

namespace Corvid {
class AppSettingsPlayerPref {
 public:
  // Loads the stored value, in its older form too.
  // A setting that was never stored is stored with its default.
  template <class T>
  AppSettingsPlayerPref(T defaultValue, const std::string& playerPrefKey, std::string parentID = {})
      : AppSettingsPlayerPref(typeid(T), int(defaultValue), playerPrefKey, std::move(parentID)) {}

  template <class T = bool>
  T GetValue() const {
    return T(value);
  }
  // False when the value has another type than the setting.
  template <class T>
  bool SetValue(T next) {
    return SetValue(int(next), typeid(T));
  }
  bool SetValue(int next, const std::type_info& given);
  void ResetSetting();

  // A setting is only enabled while its parent is enabled too.
  bool GetIsEnabled() const;
  void SetIsEnabled(bool state, bool saveState);

 private:
  AppSettingsPlayerPref(const std::type_info& type, int defaultValue, const std::string& playerPrefKey,
                        std::string parentID);
  void Load(const std::string& text);
  void Save() const;

  const std::type_info* type;
  std::string myPlayerPrefsKey, myParentID;
  int myDefaultValue, value;
  bool isEnabled = true;
};
}  // namespace Corvid
