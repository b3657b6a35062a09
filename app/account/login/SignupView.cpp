#include "app/account/login/SignupView.h"

#include "app/account/login/LoginUtils.h"
#include "app/core/text/TermLookup.h"
#include "app/profile/ProfileManager.h"
#include "app/services/browser/WebBrowserView.h"
#include "app/ui/kit/InputFrame.h"
#include "engine/base/text/Text.h"
#include "engine/scene/ComponentTable.h"
#include "engine/ui/controls/Button.h"
#include "engine/ui/controls/Toggle.h"

namespace Corvid {
COMPONENT(SignupView, FIELD(signUpButton), FIELD(createAccountTitle), FIELD(usernameTitle),
          FIELD(usernameInput), FIELD(usernameErrorText), FIELD(emailRoot), FIELD(emailInput),
          FIELD(emailErrorText), FIELD(passwordRoot), FIELD(passwordInput), FIELD(passwordErrorText),
          FIELD(passwordConfirmRoot), FIELD(passwordConfirmInput), FIELD(passwordConfirmErrorText),
          FIELD(tosToggle), FIELD(emailToggle), FIELD(tosButton), FIELD(privacyPolicyButton))

void SignupView::OnCreated() {
  usernameInput->SetKind(TextKind::LettersAndDigits);
  usernameInput->SetLimit(LoginUtils::MAX_USERNAME_LENGTH);
  Listen(usernameInput->FocusLost, &SignupView::HandleUsernameEditEnd);
  Listen(usernameInput->Changed, &SignupView::HandleUsernameChanged);
  Relay(this, emailInput->FocusLost, OnEmailEditEnd);
  Relay(this, passwordInput->FocusLost, OnPasswordEditEnd);
  Relay(this, passwordConfirmInput->FocusLost, OnPasswordConfirmEditEnd);
  Relay(this, tosToggle->Changed, OnTosCheckbox);
  Relay(this, signUpButton->Clicked, OnSignup);
  OpenOnClick(tosButton, "Profiles/TOS URL");
  OpenOnClick(privacyPolicyButton, "Profiles/PRIVACY_POLICY_URL");
}

void SignupView::OpenOnClick(const Ref<Button>& button, const char* addressTerm) {
  button->Clicked.Add(this, [addressTerm] { WebBrowserView::LaunchURL(TermLookup::Get(addressTerm)); });
}

void SignupView::Activate(AuthType authType) {
  Reset();
  const bool hasPassword = authType == AuthType::Venzo;
  for (const Ref<SceneObject>& part : {createAccountTitle, emailRoot, passwordRoot, passwordConfirmRoot})
    part.Show(hasPassword);
  usernameTitle.Show(!hasPassword);
}

void SignupView::Reset() {
  for (const Ref<TextInput>& input : {usernameInput, emailInput, passwordInput, passwordConfirmInput})
    input->SetText("");
  for (const auto& frame : {usernameErrorText, emailErrorText, passwordErrorText, passwordConfirmErrorText})
    frame->SetProblem("");
  const auto profile = ProfileManager::GetCurrent();
  tosToggle->SetOn(false);
  // Only a guest's wish for e-mails is taken over: whoever's session has expired may not be who signs up now.
  emailToggle->SetOn(BaseSignController::IsLoggedInAsGuest() && profile->IsEmailOn());
  EnableSignupButton(false);
}

void SignupView::EnableSignupButton(bool usable) {
  signUpButton->SetInteractable(usable);
}

bool SignupView::TosCheckboxValid() const {
  return tosToggle->IsOn();
}

bool SignupView::EmailCheckboxOn() const {
  return emailToggle->IsOn();
}

void SignupView::SetUsernameError(std::string text) {
  usernameErrorText->SetProblem(std::move(text));
}

void SignupView::SetPasswordError(std::string text) {
  passwordErrorText->SetProblem(std::move(text));
}

void SignupView::SetEmailError(std::string text) {
  emailErrorText->SetProblem(std::move(text));
}

void SignupView::SetConfirmPasswordError(bool isShown) {
  passwordConfirmErrorText->SetProblem(isShown ? TermLookup::Get("Profiles/PASSWORDS_DO_NOT_MATCH") : "");
}

void SignupView::HandleUsernameEditEnd(std::string text) {
  OnUsernameEditEnd.Raise(std::move(text));
}

// The field shows the name as others will see it.
void SignupView::HandleUsernameChanged(std::string text) {
  const std::string name = ToUpper(text);
  if (name != text) return usernameInput->SetText(name);
  OnUsernameValueChanged.Raise(name);
}
}  // namespace Corvid
