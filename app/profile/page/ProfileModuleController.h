// ProfileModuleController: the profile page put together from copies of panels, one list of them for one's
// own profile and one for other people's. It shows whom the header shows.
#pragma once
#include "app/profile/page/ProfileDetailController.h"

namespace Corvid {
class LoadingScreenController;
class PullRefreshPanel;
struct ProfileHeaderUpdatedEvent;

class ProfileModuleController final : public ProfileDetailController {
  void OnEnabled() override;
  std::vector<Ref<ProfileDetailPanel>> ShowPanels(bool isLocalUser, const Profile& data) override;
  Task<> OnPulled();
  void HandleProfileUpdatedEvent(const ProfileHeaderUpdatedEvent& event);

  Ref<SceneObject> modularUserInfoRoot, panelRoot;
  Ref<PullRefreshPanel> refreshPanel;
  Ref<LoadingScreenController> loadingScreen;
  std::vector<Ref<ProfileDetailPanel>> localProfilePanelComponents, otherProfilePanelComponents;

  std::vector<Ref<ProfileDetailPanel>> activeProfilePanelComponents;
};
}  // namespace Corvid
