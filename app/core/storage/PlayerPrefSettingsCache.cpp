#include "app/core/storage/PlayerPrefSettingsCache.h"

namespace Corvid {
PlayerPrefJsonCache::PlayerPrefJsonCache(PlayerPrefRecord<std::string> record, int runtimeKeepCount,
                                         int restartSaveCount)
    : playerPrefRecord(std::move(record)),
      runtimeKeepCount(size_t(std::max(0, runtimeKeepCount))),
      restartSaveCount(size_t(Clamp(restartSaveCount, 0, runtimeKeepCount))) {}

void PlayerPrefJsonCache::LoadOnce() {
  if (std::exchange(dataLoaded, true)) return;
  const std::string text = playerPrefRecord.GetValue();
  if (text.empty()) return;
  const std::optional<Json> saved = ParseJson(text);
  if (!saved || !saved->is_object())
    return Log(LogLevel::Warning,
               fmt::format("{0} failed to load saved settings from JSON '{1}' because of an error: {2}",
                           "PlayerPrefSettingsCache", text, "it is no JSON object"));
  for (const auto& [id, settings] : saved->get_object()) settingsMap[std::string(id)] = serialize(settings);
}

std::optional<std::string> PlayerPrefJsonCache::Take(const std::string& settingsId) {
  LoadOnce();
  if (!settingsMap.contains(settingsId)) return std::nullopt;
  std::string settings = settingsMap.at(settingsId);
  settingsMap.erase(settingsId);
  return settings;
}

bool PlayerPrefJsonCache::Put(const std::string& settingsId, std::optional<std::string> settings) {
  if (settingsId.empty()) return false;
  Take(settingsId);
  if (settings) settingsMap[settingsId] = std::move(*settings);
  while (settingsMap.size() > runtimeKeepCount) settingsMap.erase(settingsMap.begin());
  SaveDataMap();
  return true;
}

void PlayerPrefJsonCache::SaveDataMap() const {
  if (restartSaveCount == 0) return playerPrefRecord.Clear();
  boost::json::object saved;
  const size_t older = settingsMap.size() - std::min(settingsMap.size(), restartSaveCount);
  for (auto entry = settingsMap.nth(older); entry != settingsMap.end(); ++entry)
    saved[entry->first] = ParseJson(entry->second).value_or(nullptr);
  playerPrefRecord.SetValue(serialize(saved));
}
}  // namespace Corvid
