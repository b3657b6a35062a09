/*
 * Builds the profile page from clones of panels and keeps it in step with the header. ShowPanels
 * replaces the clones and hands the new ones to the base class, pulling the page down reads the
 * profile again, and a header event either updates the page or turns it to another collector.
 */
#include "app/profile/page/ProfileModuleController.h"

#include "app/core/events/GlobalEventDispatcher.h"
#include "app/profile/ProfileEvents.h"
#include "app/ui/lists/widgets/PullRefreshPanel.h"
#include "app/ui/navigation/NavigationManager.h"
#include "app/ui/screens/LoadingScreenController.h"
#include "engine/scene/ComponentTable.h"
#include "engine/scene/SceneObject.h"

namespace Corvid {
COMPONENT(ProfileModuleController, FIELD(modularUserInfoRoot), FIELD(panelRoot), FIELD(refreshPanel),
          FIELD(loadingScreen), FIELD(localProfilePanelComponents), FIELD(otherProfilePanelComponents),
          BASE(ProfileDetailController))

void ProfileModuleController::OnEnabled() {
  ProfileDetailController::OnEnabled();
  if (refreshPanel) ListenWhileEnabled(refreshPanel->OnRefresh, &ProfileModuleController::OnPulled);
  ListenWhileEnabled(GlobalEventDispatcher::Of<ProfileHeaderUpdatedEvent>(),
                     &ProfileModuleController::HandleProfileUpdatedEvent);
}

Task<> ProfileModuleController::OnPulled() {
  loadingScreen->ShowDefault();
  co_await RefreshProfileFromServer();
  loadingScreen->Hide();
}

std::vector<Ref<ProfileDetailPanel>> ProfileModuleController::ShowPanels(bool isLocalUser,
                                                                         const Profile& /*data*/) {
  modularUserInfoRoot.Show();
  // Clones of the previous profile go first. The modules remember that they have asked for their
  // cards or trophies, so reused ones wouldn't fetch for the new collector.
  for (const Ref<ProfileDetailPanel>& module : std::exchange(activeProfilePanelComponents, {}))
    module.Destroy();
  for (const Ref<ProfileDetailPanel>& original :
       isLocalUser ? localProfilePanelComponents : otherProfilePanelComponents)
    activeProfilePanelComponents.push_back(Clone(original, panelRoot));
  return activeProfilePanelComponents;
}

// While screens change, the header may already be the next one's.
void ProfileModuleController::HandleProfileUpdatedEvent(const ProfileHeaderUpdatedEvent& event) {
  const ProfileViewModel& profile = event.profileViewModel;
  if (!event.Concerns(GetProfileId())) return;
  // The same id just brings newer data, which costs no fetch. Another id changes the whole page,
  // so it must not be empty, and the page must neither have been left nor be in the middle of
  // navigation.
  if (profile.Id == GetProfileId())
    UpdateProfile(profile);
  else if (!profile.Id.empty() && !IsLeft() && !NavigationManager::Instance()->IsNavigating())
    SetProfile(profile, true);
}
}  // namespace Corvid
