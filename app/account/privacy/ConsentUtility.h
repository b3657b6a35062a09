// ConsentUtility: whether a user has yet to confirm the minimum age, and the way of the answer to the server.
#pragma once
#include "app/Corvid.h"

namespace Corvid {
class ConsentUtility {
 public:
  // Opens the consent popup for a registered user who hasn't, and ends once it is closed. Without the
  // server's word on that, nothing opens.
  static Task<> CreateConsentPopup();
  static void SetAgeVerificationAndMarketingAcceptance(bool marketingAccepted, bool ageVerified);
};
}  // namespace Corvid
