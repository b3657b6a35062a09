/*
 * Holds the app's shipped settings in one shared state: the parsed file and two caches of
 * converted values. LoadData replaces that state, and the other methods first call ValidateReady,
 * which tries to load it when nothing is there yet. FindValue and FindArray then go through
 * FindOrRead, which looks in a cache before it asks the file and converts the text. TypedSettings
 * builds its typed reads on these two.
 */
#include "app/core/config/IniSettings.h"

#include "app/core/config/IniFile.h"
#include "app/core/log/AppLog.h"
#include "app/core/log/DebugManager.h"
#include "engine/base/TypeName.h"
#include "engine/device/Files.h"
#include "engine/scene/Loop.h"

namespace Corvid {
namespace {
// Settings that are missing are kept too, so that each is parsed, and its mistake told, only once.
using CacheKey = std::tuple<ConfigSection, std::string, const SettingKind*>;
// The caches hold what was read from File, so they have to be emptied whenever File changes.
struct Loaded {
  IniFile File;
  std::map<CacheKey, std::any, std::less<>> Values;
  std::map<CacheKey, std::optional<SettingArray>, std::less<>> Arrays;
};
std::optional<Loaded> loaded;
const bool iniSettingsJoined = Loop::AfterManagers([] { loaded.reset(); });

// True means that `loaded` can be dereferenced. The load it attempts has no extra qualifiers, just
// the build's own, and while the file is missing each call tries again.
bool ValidateReady(ConfigSection section, std::string_view key) {
  if (loaded) return true;
  const std::string name = key.empty() ? "" : fmt::format("'{}/{}' ", EnumName(section), key);
  AppLog::LogWarning("Trying to retrieve setting " + name +
                     "before config is loaded. Attempting to hot load.");
  if (!IniSettings::LoadData()) AppLog::LogError("Ini could not be loaded!");
  return loaded.has_value();
}

// Needs `loaded` to be set. The kind is part of the key, so one setting read as int and as text
// has two entries; its address will do, since SETTING_KIND is a single inline object for each
// type.
template <class Cache, class Convert>
typename Cache::mapped_type FindOrRead(Cache& cache, ConfigSection section, std::string_view key,
                                       const SettingKind& kind, Convert convert) {
  // std::less<> lets the map compare a string_view with its stored strings, so a hit makes no new
  // string for the key.
  if (const auto known = cache.find(std::tuple(section, key, &kind)); known != cache.end())
    return known->second;
  const std::optional<std::string> text = loaded->File.TryGetValue(EnumName(section), key);
  return cache[{section, std::string(key), &kind}] = text ? convert(*text) : typename Cache::mapped_type();
}
}  // namespace

bool IniSettings::LoadData(std::vector<std::string> qualifiers) {
  // The old settings go first, so a load that fails or throws leaves nothing loaded.
  loaded.reset();
  const Files::Path file = Files::GetContentFolder() / "settings" / fmt::format("{}.ini", RESOURCE_NAME);
  if (!std::filesystem::exists(file)) {
    // This goes past the app's own logger, whose filter comes from this very asset.
    Log(LogLevel::Error, fmt::format("Failure to load settings asset: {}", RESOURCE_NAME));
    return false;
  }
  // The build's qualifier goes into a copy, because the check below is only for the caller's
  // names: a file without any "release" line is fine.
  std::vector<std::string> inForce = qualifiers;
  inForce.emplace_back(DebugManager::IsDebugBuild() ? "development" : "release");
  IniFile settings(file, std::move(inForce));
  for (const std::string& qualifier : qualifiers)
    if (!settings.KnowsQualifier(qualifier))
      throw std::invalid_argument(
          fmt::format("the settings have no lines for '{}'. --help lists the names for --with", qualifier));
  loaded = Loaded{std::move(settings)};
  return true;
}

void IniSettings::Set(ConfigSection section, std::string_view key, std::string value) {
  if (!ValidateReady(section, key)) return;
  loaded->File.SetValue(EnumName(section), key, std::move(value));
  // Any entry may be out of date now, also one that recorded the setting as missing.
  loaded->Values.clear();
  loaded->Arrays.clear();
}

std::vector<std::string> IniSettings::GetKeys(ConfigSection section) {
  if (!ValidateReady(section, {})) return {};
  return loaded->File.GetKeys(section == ConfigSection::None ? "" : EnumName(section));
}

std::any IniSettings::FindValue(ConfigSection section, std::string_view key, const SettingKind& kind) {
  if (key.empty() || !ValidateReady(section, key)) return {};
  return FindOrRead(loaded->Values, section, key, kind, [&](const std::string& text) {
    // Parse is used here rather than Convert, so that the message can name the section and key.
    // The empty result is cached like any other.
    std::any value = kind.Parse(text);
    if (!value.has_value())
      Log(LogLevel::Error, fmt::format("IniSettings: '{}/{}' is '{}', which is no {}", EnumName(section), key,
                                       text, TypeName(kind.Type)));
    return value;
  });
}

// Empty for a missing setting, a text without a bracket or an element that doesn't convert;
// GetArray then answers with its default.
std::optional<SettingArray> IniSettings::FindArray(ConfigSection section, std::string_view key,
                                                   const SettingKind& kind) {
  if (key.empty() || !ValidateReady(section, key)) return {};
  return FindOrRead(loaded->Arrays, section, key, kind,
                    [&](const std::string& text) { return kind.ConvertList(text); });
}
}  // namespace Corvid
