// VenzoLoginManager: signs a user in with the name and the password of the maker's own account.
#pragma once
#include "app/Corvid.h"
#include "engine/scene/Component.h"

namespace Corvid {
class VenzoLoginManager final : public SceneSingleton<VenzoLoginManager> {
 public:
  // False when the login failed, and the user has been told why.
  Task<bool> SigninVenzoAuth(std::string username, std::string password);
  // Tells the user where to get help.
  static void OnSupport();
};
}  // namespace Corvid
