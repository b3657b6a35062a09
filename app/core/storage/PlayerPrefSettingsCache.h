// PlayerPrefSettingsCache: a record of settings for each of many items, in one stored text. Only those that
// were used last are kept, and none that is at its default.
#pragma once
#include "app/Corvid.h"
#include "app/core/storage/PlayerPrefRecord.h"
#include "engine/base/OrderedMap.h"
#include "engine/base/records/Record.h"

namespace Corvid {
// Does the work with each item's settings as JSON text.
class PlayerPrefJsonCache {
 public:
  // How many items are kept while the app runs, and how many of these outlast it.
  PlayerPrefJsonCache(PlayerPrefRecord<std::string> record, int runtimeKeepCount, int restartSaveCount);

 protected:
  std::optional<std::string> Take(const std::string& settingsId);
  // Files the settings as the newest. Unset settings are at their default, and are forgotten.
  bool Put(const std::string& settingsId, std::optional<std::string> settings);

 private:
  void LoadOnce();
  void SaveDataMap() const;

  PlayerPrefRecord<std::string> playerPrefRecord;
  size_t runtimeKeepCount, restartSaveCount;
  OrderedMap<std::string, std::string> settingsMap;  // the oldest first
  bool dataLoaded = false;
};

template <class T>
class PlayerPrefSettingsCache : public PlayerPrefJsonCache {
 public:
  using PlayerPrefJsonCache::PlayerPrefJsonCache;

  // Counts as a use. Settings that have become the default are answered once more, and then forgotten.
  std::optional<T> LoadSettings(const std::string& settingsId,
                                const std::function<bool(const T&)>& checkIsDefault = {}) {
    const std::optional<std::string> text = Take(settingsId);
    std::optional<T> settings = text ? ReadJson<T>(*text) : std::nullopt;
    if (settings && !(checkIsDefault && checkIsDefault(*settings))) Put(settingsId, text);
    return settings;
  }
  // False when there is no id to file the settings under.
  bool SaveSettings(const std::string& settingsId, const T& settings, bool isDefault = false) {
    return Put(settingsId, isDefault ? std::nullopt : std::optional(WriteJson(settings)));
  }
};
}  // namespace Corvid
