// ConfigManager: every setting, by section and key. Remote values come first, then the built-in ones.
//
//   ConfigManager::Get(ConfigSection::UI, "ServerTimeout", 15)
//   ConfigManager::GetArray<std::string>(ConfigSection::Config, "LogTags")
#pragma once
#include "app/Corvid.h"
#include "app/core/config/SettingKind.h"
#include "engine/base/math/Color.h"

namespace Corvid {
class IConfig;

class ConfigManager : public TypedSettings<ConfigManager> {
 public:
  // From now on the provider is asked, after those before it, but never for a secret or a server's name.
  static void Initialize(Ref<IConfig> provider);

  // Reads a setting that lists red, green, blue and perhaps opacity, each from 0 to 255.
  static std::optional<Color> TryGetColor(ConfigSection section, std::string_view key);

  static std::any FindValue(ConfigSection section, std::string_view key, const SettingKind& kind);
  static std::optional<SettingArray> FindArray(ConfigSection section, std::string_view key,
                                               const SettingKind& kind);
};
}  // namespace Corvid
