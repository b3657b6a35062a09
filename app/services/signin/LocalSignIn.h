// LocalSignIn: the sign-in services' local forms. A popup asks who signs in, and vouches for any address to
// the sandbox, and to nobody else. Addresses at refused.example are turned down.
#pragma once
#include "app/services/signin/SignInServices.h"

namespace Corvid {
// The user who has this address, as the sandbox expects to hear of them from that provider ("google").
ProviderIdentity MakeLocalIdentity(const std::string& provider, const std::string& email);

class LocalGoogleSignIn final : public IGoogleSignIn {
 public:
  Task<ProviderAnswer> SignIn(Configuration configuration) override;
  void SignOut() override {}  // it asks anew each time
};

class LocalFacebookLogin final : public IFacebookLogin,
                                 public std::enable_shared_from_this<LocalFacebookLogin> {
 public:
  void Initialize() override {}
  Task<std::string> LogIn(std::vector<std::string> readPermissions) override;
  void LogOut() override { user.reset(); }
  std::optional<AccessToken> GetAccessToken() const override;
  Task<Profile> ReadProfile(std::string path, std::string fields) override;

 private:
  std::optional<ProviderIdentity> user;
  std::vector<std::string> granted;
};
}  // namespace Corvid
