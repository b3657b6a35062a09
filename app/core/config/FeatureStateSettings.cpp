#include "app/core/config/FeatureStateSettings.h"

#include "app/core/config/ConfigManager.h"

namespace Corvid {
FeatureState FeatureStateSettings::GetFeatureState(std::string_view feature, FeatureState defaultValue) {
  return ConfigManager::Get(ConfigSection::FeatureStates, feature, defaultValue);
}

void FeatureStateSettings::SetStateForSection(const Ref<Object>& view, FeatureState featureState) {
  if (featureState != FeatureState::TempOff) view.Show(featureState == FeatureState::On);
}
}  // namespace Corvid
