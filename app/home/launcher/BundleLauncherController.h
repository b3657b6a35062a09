// BundleLauncherController: lets the user enter any edition in which the account has a profile.
#pragma once
#include "app/core/config/GameConfig.h"
#include "engine/scene/Component.h"

namespace Corvid {
class BundleLauncherView;

class BundleLauncherController final : public Component {
 public:
  // Leaves the running edition for the build's own, where the launcher stands.
  static Task<> ReturnToLauncher();

 private:
  void OnCreated() override;
  Task<> FetchAssociatedProfileAsync();
  void ShowWhichHaveProfiles();
  Task<> OnLauncherItemSelected(GameConfig::AppName app);

  Ref<BundleLauncherView> bundleLauncherView;
};
}  // namespace Corvid
