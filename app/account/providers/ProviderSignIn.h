// ProviderSignIn: the road that all outside providers share once they know who the user is: is there an
// account, does the user want it, and the sign-in.
#pragma once
#include "app/account/providers/IIdentityProvider.h"
#include "app/ui/loading/LoadingLease.h"

namespace Corvid {
struct ProviderSignIn {
  const char* AuthType;    // as the server calls the provider
  const char* Source;      // and analytics
  const char* TimeoutKey;  // the setting for the account check
  const char* FoundTerm = "Error/AUTH_USER_FOUND";
  bool ChecksWithToken = false;
  // called when the user didn't want the account, or there is none to sign in to
  std::function<void()> OnDeclined;
};

// Shows the overlay of an attempt, which waits as long as a user may take in the provider's own window.
LoadingLease WaitForProvider();
// Takes the overlay down before it asks or tells the user anything.
Task<LoginType> CheckAccountAndSignIn(ProviderSignIn provider, ProviderIdentity identity, bool signup,
                                      LoadingLease overlay);
void ShowSignInError(const char* term);
}  // namespace Corvid
