/*
 * Sets up what differs by edition, from what GameConfig says at the time of the call, so
 * GameConfig must have its settings first.
 */
#include "app/launch/Edition.h"

#include "app/core/config/ConfigManager.h"
#include "app/core/config/GameConfig.h"
#include "engine/device/ValueFile.h"
#include "engine/ui/Theme.h"

namespace Corvid {
void KeepBundlesValuesApart() {
  if (GameConfig::GetBundle() == GameConfig::BundleName::Tide) return;  // its files have the plain names
  const std::string prefix = GameConfig::GetBundleStringLower() + "-";
  Preferences.Use(std::make_shared<ValueFile>(prefix + "preferences"));
  Secrets.Use(std::make_shared<ValueFile>(prefix + "secrets"));
}

// Runs at launch and again in SwitchApp, since the name of the setting follows the current app.
void ApplyEditionsAccent() {
  Theme::SetAccent(ConfigManager::TryGetColor(ConfigSection::Color, GameConfig::GetAppString() + "Accent"));
}
}  // namespace Corvid
