// FacebookManager: the app's bridge to Facebook's login service.
#pragma once
#include "app/core/startup/IStartupSystemAsync.h"
#include "app/services/signin/SignInServices.h"

namespace Corvid {
class FacebookManager : public StartupSingleton<FacebookManager>, public IStartupSystemAsync {
 public:
  Task<bool> StartupAsync() override;

  // A login without leave to read the user's profile ends as if cancelled.
  Task<ProviderAnswer> Login();
  bool IsLoggedIn() const;
  void Logout();

  // The identity of whoever is logged in.
  ProviderIdentity GetIdentity() const;

 private:
  std::string usersFacebookEmail;
};
}  // namespace Corvid
