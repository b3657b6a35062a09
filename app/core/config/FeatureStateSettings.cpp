#include "app/core/config/FeatureStateSettings.h"

#include "app/core/config/ConfigManager.h"
#include "app/core/config/GameConfig.h"

namespace Corvid {
FeatureState FeatureStateSettings::GetFeatureState(std::string_view feature, FeatureState defaultValue) {
  return ConfigManager::Get(ConfigSection::FeatureStates, feature, defaultValue);
}

// Another than the build's own where the user has come through the launcher.
static GameConfig::BundleName GetRunningEdition() {
  return ParseEnum<GameConfig::BundleName>(GameConfig::GetAppString(), Case::Exact)
      .value_or(GameConfig::BundleName::Unknown);
}

FeatureState FeatureStateSettings::GetStateHere(std::string_view feature) {
  // A build with contests has them in all its editions.
  if (feature == FEATURE_KEY_CONTESTS && !GameConfig::HasContestsFor(GameConfig::GetBundle()))
    return FeatureState::Off;
  if (feature == FEATURE_KEY_COLLECTOR_TIMELINE && !GameConfig::HasCollectorTimelineFor(GetRunningEdition()))
    return FeatureState::Off;
  return GetFeatureState(feature, FeatureState::On);
}

void FeatureStateSettings::SetStateForSection(const Ref<Object>& view, FeatureState featureState) {
  if (featureState != FeatureState::TempOff) view.Show(featureState == FeatureState::On);
}
}  // namespace Corvid
