// LoginNavigationHandler: the ways to and from the login screen, and the gates that keep social features and
// purchases closed to guests and to accounts whose address isn't verified.
//
//   if (LoginNavigationHandler::ShowGuestPopup("nav_menu.timeline.Clicked")) return;
#pragma once
#include "app/Corvid.h"
#include "app/account/LoginInitializationData.h"

namespace Corvid {
class LoginNavigationHandler {
 public:
  static void OpenLogin(LoginViewState viewState);
  // To be called after a login: opens home. A start that isn't over does that itself, under its overlay.
  static void EnterApp();
  // Tells a guest that the collection stays behind at a sign-in. True when the guest wants it all the same.
  static Task<bool> AskToLeaveGuest();

  // True when the user may not go on, and was told why. The feature's name is for analytics only.
  static bool ShowGuestPopup(const std::string& feature);
  static void TryShowGuestWarningUpdated(const std::string& feature);

  // Reads the account again, and tells whether its address is verified by now.
  static Task<> InstantiateVerificationResultPopup();
  static void SendVerificationConfirm();
  // The server knows the address itself. Here it only stands in the message of success.
  static void SendVerificationEmail(std::string email);

  // These answer true when the purchase may go on.
  static Task<bool> CheckForIapWarningPopup();
  static Task<bool> ShowGuestIapWarning();
  static Task<bool> ShowUnverifiedIapWarning();
};
}  // namespace Corvid
