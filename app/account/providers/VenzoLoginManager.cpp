/*
 * Signs in with a name and a password through AuthorizationManager and reports a success to
 * analytics; it also shows the help message in a popup.
 */
#include "app/account/providers/VenzoLoginManager.h"

#include "app/account/AuthorizationManager.h"
#include "app/core/text/TermLookup.h"
#include "app/services/AnalyticsManager.h"
#include "app/ui/popups/PopupManager.h"
#include "app/ui/popups/PopupWindow.h"
#include "engine/scene/ComponentTable.h"

namespace Corvid {
COMPONENT(VenzoLoginManager)

Task<bool> VenzoLoginManager::SigninVenzoAuth(std::string username, std::string password) {
  const AuthorizationManager::LoginResult result = co_await AuthorizationManager::Instance()->SignIn(
      {.Identifier = username, .AuthType = AuthorizationData::VENZO_AUTH, .Access = password});
  if (!result.Success) co_return false;
  // This path creates no account, so a success is counted as an existing user's registration, and
  // the FTUE as completed. A failed login has left before either event.
  AnalyticsManager::TrackRegistrationEvent(AnalyticsConstants::REGISTRATION_EXISTING_USER_VENZO);
  AnalyticsManager::TrackFTUECompleted();
  co_return true;
}

void VenzoLoginManager::OnSupport() {
  PopupManager::Instance()->ShowConfigurablePopup(PopupWindowData::GetConfirm(
      {}, TermLookup::Get("Profiles/NEED_HELP_MESSAGE"), {}, TermLookup::Get("Common/Ok")));
}
}  // namespace Corvid
