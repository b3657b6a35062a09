#include "app/core/storage/PlayerPrefUtils.h"

#include "engine/device/Preferences.h"

namespace Corvid {
std::string PlayerPrefUtils::CreatePlayerPrefKeyWithID(const std::string& id, const std::string& prefix) {
  return prefix + "_" + id;
}

int PlayerPrefUtils::GetValueForPlayerPref(const std::string& id, const std::string& prefix) {
  return Preferences.GetInt(CreatePlayerPrefKeyWithID(id, prefix));
}

void PlayerPrefUtils::AddIdToPlayerPrefs(const std::string& id, int value, const std::string& prefix) {
  Preferences.SetInt(CreatePlayerPrefKeyWithID(id, prefix), value);
}

void PlayerPrefUtils::RemoveIdFromPlayerPrefs(const std::string& id, const std::string& prefix) {
  Preferences.Delete(CreatePlayerPrefKeyWithID(id, prefix));
}

bool ExtendedPlayerPrefs::GetBool(const std::string& key, bool defaultValue) {
  static constexpr int UNSET = -1;
  const int stored = Preferences.GetInt(key, UNSET);
  return stored == UNSET ? defaultValue : stored != 0;
}

void ExtendedPlayerPrefs::SetBool(const std::string& key, bool value) {
  Preferences.SetInt(key, value);
}
}  // namespace Corvid
