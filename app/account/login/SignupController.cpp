#include "app/account/login/SignupController.h"

#include <fmt/format.h>

#include "app/account/AuthorizationManager.h"
#include "app/account/login/LoginUtils.h"
#include "app/account/login/SignupView.h"
#include "app/account/providers/IIdentityProvider.h"
#include "app/core/log/AppLog.h"
#include "app/core/settings/AppSettings.h"
#include "app/profile/ProfileManager.h"
#include "app/profile/ProfileService.h"
#include "app/services/AnalyticsManager.h"
#include "app/ui/loading/LoadingLease.h"
#include "engine/scene/ComponentTable.h"
#include "engine/ui/input/Heed.h"

namespace Corvid {
COMPONENT(SignupController, FIELD(signupView))

namespace {
struct AccountKind {
  const char* AuthType;  // as the server calls it
  const char* CreatedEvent;
};

const AccountKind& KindOf(AuthType authType) {
  static const std::map<AuthType, AccountKind> KINDS = {
      {AuthType::Venzo,
       {AuthorizationData::VENZO_AUTH, AnalyticsConstants::REGISTRATION_VENZO_AUTH_ACCOUNT_CREATED}},
      {AuthType::Facebook,
       {AuthorizationData::FACEBOOK_AUTH, AnalyticsConstants::REGISTRATION_FACEBOOK_ACCOUNT_CREATED}},
      {AuthType::Google,
       {AuthorizationData::GOOGLE_AUTH, AnalyticsConstants::REGISTRATION_GOOGLE_ACCOUNT_CREATED}},
      {AuthType::Apple,
       {AuthorizationData::APPLE_AUTH, AnalyticsConstants::REGISTRATION_APPLE_ACCOUNT_CREATED}}};
  return KINDS.at(authType);
}

void TrackAccountCreated(AuthType authType) {
  AnalyticsManager::TrackRegistrationEvent(KindOf(authType).CreatedEvent);
  AnalyticsManager::TrackSignUp(true, std::string(EnumName(authType)), "");
  if (authType != AuthType::Venzo) AnalyticsManager::TrackFTUECompleted();
}

Task<> SaveEmailChoice(bool wantsEmails) {
  if (const auto profile = ProfileManager::GetCurrent()) profile->SetEmailOn(wantsEmails);
  AppSettings::SetValueForSetting(AppSettings::RECEIVE_EMAILS_ENABLED, wantsEmails);
  if (wantsEmails && co_await ProfileService::Instance()->PostEmailOptInChoiceAsync(true))
    co_await ProfileManager::Instance()->RefreshCurrentProfile(true, false, false);
}
}  // namespace

void SignupController::OnCreated() {
  Keep(signupView->OnUsernameEditEnd, &SignupController::username);
  Keep(signupView->OnUsernameValueChanged, &SignupController::username);
  Keep(signupView->OnEmailEditEnd, &SignupController::email);
  Keep(signupView->OnPasswordEditEnd, &SignupController::password);
  Keep(signupView->OnPasswordConfirmEditEnd, &SignupController::passwordConfirm);
  Listen(signupView->OnTosCheckbox, &SignupController::UpdateSignupButton);
  Listen(signupView->OnSignup, &SignupController::HandleSignup);
}

void SignupController::Activate(AuthType type) {
  static constexpr const char* VIEWED = AnalyticsConstants::REGISTRATION_NEW_SIGNUP_PAGE_VIEWED;
  authType = type;
  Pointer::Rest();  // the terms' tick box comes up under the finger that chose the form
  signupView.Show(true);
  signupView->Activate(type);
  AnalyticsManager::TrackSetEventValue(VIEWED, AnalyticsConstants::NOTIFICATIONS_ON, "N/A");
  AnalyticsManager::TrackRegistrationEvent(VIEWED);
}

void SignupController::Deactivate() {
  signupView.Show(false);
  SetErrorMessage("", "", "", false);
  username = email = password = passwordConfirm = "";
}

// ---- The checks

void SignupController::Keep(Engine::Event<std::string>& edited, std::string SignupController::* field) {
  edited.Add(this, [this, field](std::string text) {
    this->*field = std::move(text);
    UpdateSignupButton();
  });
}

void SignupController::UpdateSignupButton() {
  signupView->EnableSignupButton(AreCredentialsValid());
}

bool SignupController::AreCredentialsValid() {
  if (authType == AuthType::None) {
    AppLog::LogError(
        fmt::format("SignupController.AreCredentialsValid() Invalid AuthType={}", EnumName(authType)));
    return false;
  }
  const CheckResult name = LoginUtils::IsSignupUsernameValid(username);
  if (authType != AuthType::Venzo) {
    SetErrorMessage(name.Message, "", "", false);
    return name && signupView->TosCheckboxValid();
  }
  const CheckResult secret = LoginUtils::IsPasswordValid(password, true);
  const CheckResult address = LoginUtils::IsEmailValid(email);
  const bool isConfirmed = password == passwordConfirm;
  SetErrorMessage(name.Message, secret.Message, address.Message, !isConfirmed && !passwordConfirm.empty());
  return name && secret && address && isConfirmed && signupView->TosCheckboxValid();
}

void SignupController::SetErrorMessage(std::string usernameError, std::string passwordError,
                                       std::string emailError, bool showMismatch) {
  signupView->SetUsernameError(std::move(usernameError));
  signupView->SetPasswordError(std::move(passwordError));
  signupView->SetEmailError(std::move(emailError));
  signupView->SetConfirmPasswordError(showMismatch);
}

// ---- The registration

Task<> SignupController::HandleSignup() {
  if (!AreCredentialsValid()) co_return;
  const LoadingLease loading;
  const CheckResult name = co_await LoginUtils::IsUsernameAvailable(username);
  if (!name) co_return signupView->SetUsernameError(name.Message);

  // The form is read now, since the start that waits for this account may close the screen.
  const bool wantsEmails = signupView->EmailCheckboxOn(), wasLoggedInAsGuest = IsLoggedInAsGuest();
  if (!co_await SignupAsync()) co_return;
  TrackAccountCreated(authType);
  Forget(SaveEmailChoice(wantsEmails));
  OnExit.Raise(authType, wasLoggedInAsGuest ? LoginType::NewFromGuest : LoginType::New);
}

Task<bool> SignupController::SignupAsync() {
  const Ref<IIdentityProvider> provider = GetProvider(authType);
  const ProviderIdentity identity = provider ? provider->GetIdentity() : ProviderIdentity();
  const AuthorizationData::BrantleRegisterUserRequest request{
      .Username = username,
      .AuthType = KindOf(authType).AuthType,
      .Access = provider ? identity.UserId : password,
      .Email = provider ? identity.Email : email,
      .AgeVerification = signupView->TosCheckboxValid()};
  const Ref<AuthorizationManager> session = AuthorizationManager::Instance();
  if (authType != AuthType::Facebook) co_return (co_await session->RegisterUser(request)).Success;
  const AuthorizationData::BrantleRegisterFacebookUserRequest withToken{request, identity.AuthToken};
  co_return (co_await session->RegisterUser(withToken)).Success;
}
}  // namespace Corvid
