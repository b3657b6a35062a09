// LoginUtils: the checks of what a user types to sign in or up, and the invitation to a guest to do so.
#pragma once
#include "app/Corvid.h"

namespace Corvid {
struct CheckResult {
  bool Valid = false;
  std::string Message;  // for the user; empty when it is valid, or nothing is typed yet

  explicit operator bool() const { return Valid; }
};

class LoginUtils {
 public:
  // Lengths are in UTF-16 units. A new password must be longer: see IsPasswordValid.
  static constexpr int MIN_USERNAME_LENGTH = 3, MAX_USERNAME_LENGTH = 32, MIN_PASSWORD_LENGTH = 6;

  static CheckResult IsSigninUsernameValid(std::string_view username);
  static CheckResult IsSignupUsernameValid(std::string_view username);
  static CheckResult IsPasswordValid(std::string_view password, bool isSignup);
  static CheckResult IsEmailValid(std::string_view email);
  // A name is available unless the server says that it is taken or invalid.
  // Any other refusal comes with the sign-up.
  static Task<CheckResult> IsUsernameAvailable(std::string username);

  static void ShowContinueAsGuestPopup();
  static std::string TrimFromWhitespaces(std::string_view text);
};
}  // namespace Corvid
