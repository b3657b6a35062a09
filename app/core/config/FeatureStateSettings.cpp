#include "app/core/config/FeatureStateSettings.h"

#include "app/core/config/ConfigManager.h"
#include "app/core/config/GameConfig.h"

namespace Corvid {
FeatureState FeatureStateSettings::GetFeatureState(std::string_view feature, FeatureState defaultValue) {
  return ConfigManager::Get(ConfigSection::FeatureStates, feature, defaultValue);
}

FeatureState FeatureStateSettings::GetStateHere(std::string_view feature) {
  const GameConfig::BundleName edition = GameConfig::GetBundle();
  if (feature == FEATURE_KEY_CONTESTS && !GameConfig::HasContestsFor(edition)) return FeatureState::Off;
  if (feature == FEATURE_KEY_COLLECTOR_TIMELINE && !GameConfig::HasCollectorTimelineFor(edition))
    return FeatureState::Off;
  return GetFeatureState(feature, FeatureState::On);
}

void FeatureStateSettings::SetStateForSection(const Ref<Object>& view, FeatureState featureState) {
  if (featureState != FeatureState::TempOff) view.Show(featureState == FeatureState::On);
}
}  // namespace Corvid
