// EngagementManager: the bridge to the service whose remote values override the built-in settings. Here they
// come from "remote.json" in the data folder, if there is one: for each section its keys, in exact case.
//
//   { "UI": { "ServerTimeout": 30 }, "FeatureStates": { "Store": "Off" } }
#pragma once
#include <map>

#include "app/Corvid.h"
#include "app/core/config/IConfig.h"
#include "app/core/startup/IStartupSystemAsync.h"
#include "engine/scene/Component.h"

namespace Corvid {
class EngagementManager : public SceneSingleton<EngagementManager>,
                          public IStartupSystemAsync,
                          public IConfig {
 public:
  Task<bool> StartupAsync() override;

  // The remote values have arrived. The event comes once.
  static bool IsEngagementReady();
  Engine::Event<> OnEngagementReady;

  std::any TryGetConfigValue(ConfigSection section, std::string_view key, const SettingKind& kind) override;
  // A JSON array, or a list as the built-in settings write it. Nothing and "null" are an empty one.
  std::optional<SettingArray> TryGetConfigArray(ConfigSection section, std::string_view key,
                                                const SettingKind& kind) override;
  std::vector<std::string> GetConfigKeys(ConfigSection section) override;

 private:
  using Resource = std::map<std::string, std::string, std::less<>>;

  bool LoadResources();
  const std::string* FindAttribute(ConfigSection section, std::string_view key) const;

  std::map<ConfigSection, Resource> resources;
  bool isReady = false;
};
}  // namespace Corvid
