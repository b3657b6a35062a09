// CacheSettingsController: tells how much room downloaded pictures take, empties it, and gives them more
// until the app ends. What holds from then on is the user's setting.
#pragma once
#include "app/Corvid.h"
#include "app/core/settings/AppSettings.h"
#include "engine/scene/Component.h"

namespace Corvid {
class CacheSettingsView final : public Component {
 public:
  Ref<Button> clearCacheButton;
  Ref<Toggle> performanceToggle;

  void SelectToggle(CacheMode cacheMode);
  void SetCacheSize(float cacheSize);  // megabytes

 private:
  Ref<Text> cacheLabel;
};

class CacheSettingsController final : public Component {
  void OnCreated() override;
  void OnFrame() override;
  void OnPerformanceToggleSelected(bool isOn);
  Task<> ClearCacheClicked();

  Ref<CacheSettingsView> cacheSettingsView;
  std::int64_t shownSize = -1;
};
}  // namespace Corvid
