// ConsentUtility: whether a user has yet to confirm the minimum age, and the way of the answer to the server.
#pragma once
#include "app/Corvid.h"

namespace Corvid {
class ConsentUtility {
 public:
  // Opens the consent popup for a registered user who hasn't confirmed the age yet, and ends once the popup
  // is closed. False while the question stays open: the popup was cleared away, or it never opened because
  // the server didn't say whether it is needed.
  static Task<bool> CreateConsentPopup();
  static void SetAgeVerificationAndMarketingAcceptance(bool marketingAccepted, bool ageVerified);
};
}  // namespace Corvid
