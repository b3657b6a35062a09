// FacebookLoginManager: signs a user in or up with a Facebook account.
#pragma once
#include "app/account/providers/IIdentityProvider.h"
#include "engine/scene/Component.h"

namespace Corvid {
class FacebookLoginManager final : public SceneSingleton<FacebookLoginManager>, public IIdentityProvider {
 public:
  Task<LoginType> Authenticate(bool signup) override;
  ProviderIdentity GetIdentity() const override;
};
}  // namespace Corvid
