// GoogleLoginManager: signs a user in or up with a Google account.
#pragma once
#include "app/account/providers/IIdentityProvider.h"
#include "engine/scene/Component.h"

namespace Corvid {
class GoogleLoginManager final : public SceneSingleton<GoogleLoginManager>, public IIdentityProvider {
 public:
  Task<LoginType> Authenticate(bool signup) override;
  ProviderIdentity GetIdentity() const override;
  // Signs out of Google's service, if that holds a user of ours.
  static void SignOutGoogleUser();

 private:
  // Answers nobody when the user has cancelled, or was told what went wrong.
  static Task<std::optional<ProviderIdentity>> AskService();
};
}  // namespace Corvid
