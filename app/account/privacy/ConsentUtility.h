// ConsentUtility: whether a user has yet to confirm the minimum age, and the way of the answer to the server.
#pragma once
#include "app/Corvid.h"

namespace Corvid {
class ConsentUtility {
 public:
  // Opens the consent popup for a registered user who hasn't, and ends once it is closed. False while the
  // question stays open: the popup was cleared away, or without the server's word on that nothing opened.
  static Task<bool> CreateConsentPopup();
  static void SetAgeVerificationAndMarketingAcceptance(bool marketingAccepted, bool ageVerified);
};
}  // namespace Corvid
