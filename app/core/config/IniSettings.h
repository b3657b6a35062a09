// IniSettings: the settings that came with the app, typed and cached. Most readers want ConfigManager.
#pragma once
#include "app/Corvid.h"
#include "app/core/config/SettingKind.h"

namespace Corvid {
class IniSettings : public TypedSettings<IniSettings> {
 public:
  static constexpr std::string_view RESOURCE_NAME = "CorvidSettings";

  // Reads content/settings/ anew, with the build's qualifiers and these. False when the asset is missing.
  // Throws for a qualifier that no line asks for.
  static bool LoadData(std::vector<std::string> qualifiers = {});
  // Overrides a value until the settings are loaded again, for the command line and for tests.
  static void Set(ConfigSection section, std::string_view key, std::string value);

  static std::vector<std::string> GetKeys(ConfigSection section);  // in lower case

  static std::any FindValue(ConfigSection section, std::string_view key, const SettingKind& kind);
  static std::optional<SettingArray> FindArray(ConfigSection section, std::string_view key,
                                               const SettingKind& kind);
};
}  // namespace Corvid
