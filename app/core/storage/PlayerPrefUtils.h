// PlayerPrefUtils, ExtendedPlayerPrefs: stored values whose keys are known only at run time.
#pragma once
#include "app/Corvid.h"

namespace Corvid {
// Remembers a number for each id.
class PlayerPrefUtils {
 public:
  static std::string CreatePlayerPrefKeyWithID(const std::string& id, const std::string& prefix);
  static int GetValueForPlayerPref(const std::string& id, const std::string& prefix);  // 0 when there is none
  static void AddIdToPlayerPrefs(const std::string& id, int value, const std::string& prefix);
  static void RemoveIdFromPlayerPrefs(const std::string& id, const std::string& prefix);
};

class ExtendedPlayerPrefs {
 public:
  // Unlike a record, this takes any number but 0 for true.
  static bool GetBool(const std::string& key, bool defaultValue);
  static void SetBool(const std::string& key, bool value);
};
}  // namespace Corvid
