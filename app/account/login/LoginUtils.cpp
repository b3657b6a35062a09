/*
 * Checks what was typed and answers with a CheckResult, whose message can be shown to the user.
 * The checks made on the spot share Judge, and the sign-up check of a name begins with the one for
 * signing in. IsUsernameAvailable is a task instead, as it has to wait for the server. The popup
 * for guests stands apart from the checks and leads to the sign-up selection.
 */
#include "app/account/login/LoginUtils.h"

#include "app/account/AuthorizationManager.h"
#include "app/account/LoginNavigationHandler.h"
#include "app/core/text/CensorshipManager.h"
#include "app/core/text/EmailUtility.h"
#include "app/core/text/TermLookup.h"
#include "app/core/utilities/Extensions.h"
#include "app/net/ErrorCodes.h"
#include "app/services/AnalyticsManager.h"
#include "app/ui/popups/PopupManager.h"
#include "app/ui/popups/PopupPanel.h"
#include "engine/base/text/Text.h"

namespace Corvid {
// An empty field is no mistake yet, so nothing is said of it.
static CheckResult Judge(std::string_view text, bool isValid, const char* term) {
  // The result still isn't valid, so a button that depends on it stays off.
  if (text.empty()) return {};
  return {isValid, isValid ? "" : TermLookup::Get(term)};
}

// Length is counted in UTF-16 units, but the digit and the two letters must be ASCII: an accented
// letter adds to the length and meets none of the three. "Passw0rd" has eight units and passes,
// while "passw0rd" lacks the capital.
static bool IsStrong(std::string_view password) {
  static constexpr size_t SHORTEST = 8, LONGEST = 64;
  const auto has = [password](char first, char last) {
    return std::ranges::any_of(password, [=](char letter) { return letter >= first && letter <= last; });
  };
  const size_t length = Utf16Length(password);
  // White space isn't taken out of the password for the user. It makes the stripped copy differ,
  // and the password is refused.
  return length >= SHORTEST && length <= LONGEST && has('0', '9') && has('a', 'z') && has('A', 'Z') &&
         StringExtensions::RemoveWhiteSpace(password) == password;
}

CheckResult LoginUtils::IsSigninUsernameValid(std::string_view username) {
  return Judge(username, Utf16Length(username) >= MIN_USERNAME_LENGTH, "Profiles/USERNAME_TOO_SHORT");
}

CheckResult LoginUtils::IsSignupUsernameValid(std::string_view username) {
  // An empty name leaves here as well, not valid and without a message, so the later checks always
  // have text to look at.
  if (CheckResult length = IsSigninUsernameValid(username); !length) return length;
  if (CensorshipManager::HasBadWord(username))
    return {false, TermLookup::Get("Profiles/USERNAME_CONTAINS_PROFANITY")};
  // The user reads the same message as for a name that is taken.
  return Judge(username, !Contains(username, "VENZO"), "Profiles/USERNAME_NOT_AVAILABLE");
}

CheckResult LoginUtils::IsPasswordValid(std::string_view password, bool isSignup) {
  // Signing in asks for less, so that a password below the sign-up rules can still be entered:
  // "abcdef" passes there and fails here.
  if (isSignup) return Judge(password, IsStrong(password), "Error/AUTH_PASSWORD_MIN_REQ");
  return Judge(password, Utf16Length(password) >= MIN_PASSWORD_LENGTH, "Profiles/PASSWORD_TOO_SHORT");
}

CheckResult LoginUtils::IsEmailValid(std::string_view email) {
  return Judge(email, EmailUtility::IsValid(email), "Profiles/EMAIL_INVALID");
}

Task<CheckResult> LoginUtils::IsUsernameAvailable(std::string username) {
  const auto reply = co_await AuthorizationManager::Instance()->ValidateUsername(std::move(username));
  // Without a reply there is no code, and an empty optional equals neither error, so the name
  // passes.
  const std::optional<int> code = reply ? reply->ErrorCode : std::nullopt;
  if (code == ErrorCodes::USERNAME_TAKEN)
    co_return CheckResult{false, TermLookup::Get("Profiles/USERNAME_NOT_AVAILABLE")};
  if (code == ErrorCodes::INVALID_USERNAME)
    co_return CheckResult{false, TermLookup::Get("Error/AUTH_INVALID_USERNAME")};
  co_return CheckResult{true};
}

void LoginUtils::ShowContinueAsGuestPopup() {
  const auto signUp = [] {
    LoginNavigationHandler::OpenLogin(LoginViewState::SignupSelection);
    AnalyticsManager::TrackRegistrationEvent(AnalyticsConstants::GUEST_POP_UP_SIGN_UP);
  };
  // Staying a guest counts as completion at once. The sign-up button doesn't report it, since the
  // login is still to come.
  const auto dismiss = [] {
    AnalyticsManager::TrackRegistrationEvent(AnalyticsConstants::GUEST_POP_UP_DISMISS);
    AnalyticsManager::TrackFTUECompleted();
  };
  PopupManager::Instance()->Instantiate({.title = TermLookup::Get("FTUE/FTUE_GUEST_POPUP_TITLE"),
                                         .message = TermLookup::Get("FTUE/FTUE_GUEST_POPUP_BODY"),
                                         .confirmText = TermLookup::Get("Profiles/Sign Up"),
                                         .cancelText = TermLookup::Get("Common/DISMISS"),
                                         .confirmCallback = signUp,
                                         .cancelCallback = dismiss});
}

std::string LoginUtils::TrimFromWhitespaces(std::string_view text) {
  return Trim(text);
}
}  // namespace Corvid
