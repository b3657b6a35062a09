// IConfig: a provider of values that override the built-in settings.
#pragma once
#include "app/Corvid.h"
#include "app/core/config/SettingKind.h"

namespace Corvid {
class IConfig {
 public:
  // Both are empty when the provider has no such value, or none of this kind.
  // Then the next provider is asked.
  virtual std::any TryGetConfigValue(ConfigSection section, std::string_view key,
                                     const SettingKind& kind) = 0;
  virtual std::optional<SettingArray> TryGetConfigArray(ConfigSection section, std::string_view key,
                                                        const SettingKind& kind) = 0;
  virtual std::vector<std::string> GetConfigKeys(ConfigSection section) = 0;

 protected:
  ~IConfig() = default;
};
}  // namespace Corvid
