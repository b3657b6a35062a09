/*
 * Adds to the plain header's controller what the modular header offers: follow, online status,
 * customizing and the menu. Taps come from the view as events and are turned into popups,
 * navigation or calls to SocialActions. Tab changes go the other way, into the view's
 * SetProfilePageView.
 */
#include "app/profile/header/ModularProfileHeaderController.h"

#include "app/account/LoginNavigationHandler.h"
#include "app/profile/header/ModularProfileHeaderView.h"
#include "app/profile/relations/SocialActions.h"
#include "app/routes/LayoutDefinitions.h"
#include "app/services/AnalyticsManager.h"
#include "app/ui/navigation/Navigator.h"
#include "app/ui/navigation/UrlBuilder.h"
#include "app/ui/popups/PopupManager.h"
#include "engine/scene/ComponentTable.h"
#include "engine/scene/SceneObject.h"

namespace Corvid {
// The two menu handlers are registered because content binds to them; the other buttons are wired
// in OnCreated.
COMPONENT(ModularProfileHeaderController, METHOD(OnIgnoreUser), METHOD(OnReportUser),
          BASE(ProfileHeaderController))

void ModularProfileHeaderController::OnCreated() {
  using Self = ModularProfileHeaderController;
  ProfileHeaderController::OnCreated();
  // Looked up again by the derived type, since headerView is private to the base class.
  modularHeaderView = GetObject()->Get<ModularProfileHeaderView>();
  Listen(modularHeaderView->OnFollowButtonClicked, &Self::HandleFollowClicked);
  Listen(modularHeaderView->OnOnlineStatusButtonClicked, &Self::HandleOnlineStatusButtonClicked);
  Listen(modularHeaderView->OnCustomizeButtonClicked, &Self::HandleCustomizeClicked);
}

void ModularProfileHeaderController::HandleTabSelected(const UrlBuilder& url) {
  ProfileHeaderController::HandleTabSelected(url);
  // The follow page counts as a profile page too, whereas the base turns off the header's button
  // on the detail page alone.
  modularHeaderView->SetProfilePageView(url.GetUrl().ends_with(Navigator::ProfileDetail) ||
                                        url.GetUrl().ends_with(Navigator::ProfileFollow));
}

// Replaces the base's animated refresh of the whole profile: only the follow mark, the follow
// label and the menu are drawn anew.
void ModularProfileHeaderController::HandleProfileUpdatedEvent() {
  modularHeaderView->ShowRelation();
}

void ModularProfileHeaderController::HandleFollowClicked() {
  // True means that the popup has taken the place of the action, so a guest's tap changes nothing.
  if (!LoginNavigationHandler::ShowGuestPopup(AnalyticsConstants::PROFILE_FOLLOWING_TOGGLE_CLICKED))
    modularHeaderView->ToggleFollowing();
}

void ModularProfileHeaderController::HandleOnlineStatusButtonClicked() {
  SocialActions::ChooseOnlineStatus(modularHeaderView->GetStatusPopupSprites());
}

void ModularProfileHeaderController::HandleCustomizeClicked() {
  AnalyticsManager::TrackEvent(AnalyticsConstants::AVATAR_DISPLAY_VIEW_MY_AVATARS_CLICKED);
  Navigator::Open(LayoutDefinitions::GetProfileCustomizationScreen());
}

// The header may have gone back to the signed-in user while the menu was open.
void ModularProfileHeaderController::OnIgnoreUser() {
  if (const auto& shown = modularHeaderView->GetProfileData(); shown && !shown->IsLocalUser())
    Forget(SocialActions::ToggleIgnored(*shown));
}

void ModularProfileHeaderController::OnReportUser() {
  if (const auto& shown = modularHeaderView->GetProfileData(); shown && !shown->IsLocalUser())
    PopupManager::Instance()->ReportPopup(shown->Id);
}
}  // namespace Corvid
