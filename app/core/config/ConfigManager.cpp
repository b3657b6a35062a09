/*
 * Looks a setting up in two stages: first the providers in the order they were added, then the
 * built-in settings. AskProviders is the common path for single values and arrays. It drops what
 * providers say about local-only keys, so that both kinds of lookup fall through to IniSettings.
 */
#include "app/core/config/ConfigManager.h"

#include "app/core/config/IConfig.h"
#include "app/core/config/IniSettings.h"
#include "engine/scene/Loop.h"

namespace Corvid {
static std::vector<Ref<IConfig>> configs;
// Empties the list between launches in one process; otherwise the providers of the last one would
// still be asked.
static const bool configManagerJoined = Loop::AfterManagers([] { configs.clear(); });

// These settings never come from remote values, by which somebody could lead the user's tokens to a server of
// their own.
static bool IsLocalOnly(std::string_view key) {
  static constexpr std::string_view KEYS[] = {
      "RequestSigningKey", "PreferenceCipherPassphrase", "Salt", "ServicesHostSuffix", "RootDomain",
      "SupportUserToken"};
  return std::ranges::any_of(KEYS, [key](std::string_view local) { return SameText(key, local); });
}

template <class Ask>
static auto AskProviders(std::string_view key, Ask ask) {
  // Either a std::any or an optional array: the code needs only has_value and reset, which both
  // have.
  std::invoke_result_t<Ask, IConfig&> answer;
  // The first provider with a value wins. References that are null are passed over.
  for (const Ref<IConfig>& provider : configs)
    if (provider && (answer = ask(*provider)).has_value()) break;
  if (answer.has_value() && IsLocalOnly(key)) answer.reset();
  return answer;
}

void ConfigManager::Initialize(Ref<IConfig> provider) {
  configs.push_back(std::move(provider));
}

std::any ConfigManager::FindValue(ConfigSection section, std::string_view key, const SettingKind& kind) {
  const std::any remote =
      AskProviders(key, [&](IConfig& provider) { return provider.TryGetConfigValue(section, key, kind); });
  return remote.has_value() ? remote : IniSettings::FindValue(section, key, kind);
}

std::optional<SettingArray> ConfigManager::FindArray(ConfigSection section, std::string_view key,
                                                     const SettingKind& kind) {
  const std::optional<SettingArray> remote =
      AskProviders(key, [&](IConfig& provider) { return provider.TryGetConfigArray(section, key, kind); });
  return remote ? remote : IniSettings::FindArray(section, key, kind);
}

std::optional<Color> ConfigManager::TryGetColor(ConfigSection section, std::string_view key) {
  const std::vector<int> channels = GetArray<int>(section, key);
  if (channels.size() != 3 && channels.size() != 4) return std::nullopt;
  // The fourth channel is 1, opaque, when the setting lists only three: 255, 51, 0 gives 1, 0.2,
  // 0, 1.
  const auto share = [&](size_t i) { return i < channels.size() ? float(channels[i] & 255) / 255 : 1; };
  return Color{share(0), share(1), share(2), share(3)};
}
}  // namespace Corvid
