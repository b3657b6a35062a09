// AppleLoginManager: signs a user in or up with an Apple account, on platforms that have the bridge for it.
#pragma once
#include <boost/describe/enum.hpp>

#include "app/account/providers/IIdentityProvider.h"
#include "app/ui/loading/LoadingLease.h"
#include "engine/scene/Component.h"

namespace Corvid {
BOOST_DEFINE_ENUM_CLASS(UserCredentialState, Revoked, Authorized, NotFound)
enum class UserDetectionStatus { LikelyReal, Unknown, Unsupported };

class AppleLoginManager final : public SceneSingleton<AppleLoginManager>, public IIdentityProvider {
 public:
  struct UserInfo {
    std::string userId, email, displayName, idToken, error;
    UserDetectionStatus userDetectionStatus = UserDetectionStatus::Unknown;
  };

  Task<LoginType> Authenticate(bool signup) override;
  ProviderIdentity GetIdentity() const override { return identity; }
  // Hides the button, since this platform has no bridge.
  static void ToggleAppleSignupButton(const Ref<Button>& button);

  // The bridge calls these from any thread. A result other than 0 is a success.
  static void LoginCompletedCallback(int result, UserInfo info);
  static void GetCredentialStateCallback(int state);

  void OnCreated() override;

 private:
  struct CallbackArgs {
    UserCredentialState credentialState = UserCredentialState::Revoked;
    UserInfo userInfo;
    std::optional<std::string> error;
  };
  using Pending = std::optional<Completion<CallbackArgs>>;

  Task<LoginType> SignInAppleUser(bool signup);
  Task<CallbackArgs> Login();
  Task<CallbackArgs> GetCredentialState(const std::string& userId);
  static void Deliver(Pending AppleLoginManager::* pending, CallbackArgs args);
  void OnFocusChanged(bool hasFocus);

  ProviderIdentity identity;
  Pending pendingLogin, pendingCredentialState;
  std::optional<LoadingLease> overlay;  // while the bridge is asked
};
}  // namespace Corvid
