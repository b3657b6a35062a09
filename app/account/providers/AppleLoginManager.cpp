/*
 * Signs a user in through a bridge that answers by callback, and turns those callbacks into tasks
 * that a coroutine can await. SignInAppleUser asks for the login, then for the state of the
 * credential, and only then lets CheckAccountAndSignIn deal with the account. Each request has one
 * pending slot, which Login or GetCredentialState fills and Deliver empties on the main thread.
 * Authenticate turns failures into LoginType::None.
 */
#include "app/account/providers/AppleLoginManager.h"

#include <fmt/format.h>

#include "app/account/AuthorizationData.h"
#include "app/account/providers/ProviderSignIn.h"
#include "app/core/log/AppLog.h"
#include "app/services/AnalyticsManager.h"
#include "app/ui/popups/PopupManager.h"
#include "engine/base/OnExit.h"
#include "engine/base/Queue.h"
#include "engine/device/Phone.h"
#include "engine/scene/ComponentTable.h"
#include "engine/ui/controls/Button.h"

namespace Corvid {
COMPONENT(AppleLoginManager)

void AppleLoginManager::OnCreated() {
  Listen(Phone::FocusChanged, &AppleLoginManager::OnFocusChanged);
}

// The platform's sheet is gone once the app has the focus again, but may never answer.
void AppleLoginManager::OnFocusChanged(bool hasFocus) {
  if (hasFocus) overlay.reset();
}

void AppleLoginManager::ToggleAppleSignupButton(const Ref<Button>& button) {
  button.Show(false);
}

Task<LoginType> AppleLoginManager::Authenticate(bool signup) {
  try {
    // The co_await has to stay inside the try block; returning the task itself would let its
    // exceptions pass the handlers below.
    co_return co_await SignInAppleUser(signup);
  } catch (const Cancelled&) {
    co_return LoginType::None;
  } catch (const std::exception& error) {
    AppLog::Log(fmt::format("AppleLoginManager.Authenticate Exception={}", error.what()));
    PopupManager::Instance()->DisplayServerErrorPopup();
    co_return LoginType::None;
  }
}

Task<LoginType> AppleLoginManager::SignInAppleUser(bool signup) {
  // Login is a plain function, so it throws at once if another login is running. That happens
  // before overlay is touched, and the overlay of the running login stays up.
  const Task<CallbackArgs> answer = Login();
  overlay = WaitForProvider();
  const OnExit hide([this] { overlay.reset(); });
  AnalyticsManager::TrackRegistrationEvent(
      signup ? AnalyticsConstants::REGISTRATION_APPLE_BUTTON_CLICKED_NEW
             : AnalyticsConstants::REGISTRATION_APPLE_BUTTON_CLICKED_EXISTING);
  const auto [state, user, error] = co_await answer;
  if (error) {
    AppLog::Log(fmt::format("Apple login terminated: [{}] - {} // {}", EnumName(state), *error, user.error));
    co_return LoginType::None;
  }
  identity = {user.userId, user.idToken, user.email};
  // Revoked and NotFound both end the attempt here without a message.
  if ((co_await GetCredentialState(user.userId)).credentialState != UserCredentialState::Authorized)
    co_return LoginType::None;
  // Authenticate catches this and shows the server error popup.
  if (!identity.IsComplete()) throw std::runtime_error("The login came without a user id or a token");

  // Trades the overlay that OnFocusChanged may remove for a lease that the account check holds, so
  // regaining the focus no longer ends the loading display.
  overlay.reset();
  co_return co_await CheckAccountAndSignIn({.AuthType = AuthorizationData::APPLE_AUTH,
                                            .Source = "Apple",
                                            .TimeoutKey = "AppleLoginRequestsTimeoutSec",
                                            .FoundTerm = "Profiles/ACCOUNT_LOADED_WARNING"},
                                           identity, signup, LoadingLease());
}

// ---- The bridge

Task<AppleLoginManager::CallbackArgs> AppleLoginManager::Login() {
  // The bridge's answer carries no request id, so two logins at once couldn't be told apart.
  if (pendingLogin) throw std::logic_error("Login called while another login is in progress");
  // Filling the slot after this call is early enough, because Deliver queues the answer for the
  // main thread. If the call throws, the slot stays empty and doesn't block the next login.
  SignInServices::Instance()->Apple->BeginLogin();
  return pendingLogin.emplace(this).Answer();
}

Task<AppleLoginManager::CallbackArgs> AppleLoginManager::GetCredentialState(const std::string& userId) {
  if (pendingCredentialState)
    throw std::logic_error("Credential state fetch called while another request is in progress");
  SignInServices::Instance()->Apple->BeginCredentialQuery(userId);
  return pendingCredentialState.emplace(this).Answer();
}

void AppleLoginManager::LoginCompletedCallback(int result, UserInfo info) {
  // A failure sets error even when its text is empty, so SignInAppleUser tests the optional and
  // not the string.
  Deliver(&AppleLoginManager::pendingLogin,
          result != 0 ? CallbackArgs{.userInfo = info} : CallbackArgs{.error = info.error});
}

void AppleLoginManager::GetCredentialStateCallback(int state) {
  // Valid values run from 0 (Revoked) to 2 (NotFound). A 3 is logged and still delivered, so the
  // waiting login ends: it isn't Authorized and yields LoginType::None.
  if (state < 0 || state > int(UserCredentialState::NotFound))
    Log(LogLevel::Error, fmt::format("Apple's credential state {} is out of range", state));
  Deliver(&AppleLoginManager::pendingCredentialState, {.credentialState = UserCredentialState(state)});
}

// Only the main thread touches the manager. An answer that nobody waits for is dropped.
void AppleLoginManager::Deliver(Pending AppleLoginManager::* pending, CallbackArgs args) {
  Post([pending, args = std::move(args)] {
    // Looked up when the posted code runs, as the manager may be gone by then. The slot is emptied
    // before Complete, so code resumed by the answer can start a new request.
    if (const Ref<AppleLoginManager> self = Instance())
      if (Pending waiting = std::exchange((*self).*pending, std::nullopt)) waiting->Complete(args);
  });
}
}  // namespace Corvid
