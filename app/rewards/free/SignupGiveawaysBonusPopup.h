// SignupGiveawaysBonusPopup: tells new users of their bonus. Its one way out is to claim it.
#pragma once
#include "app/ui/popups/Popup.h"

namespace Corvid {
class SignupGiveawaysBonusPopup final : public Popup {
 public:
  // False when the popup was cleared away without a claim.
  Task<bool> WaitForClaim() { return waitForClaimTask.Answer(); }

  void OnCreated() override;

 private:
  void OnClaim();

  Ref<Button> claimButton;
  Completion<bool> waitForClaimTask{this, false};
};
}  // namespace Corvid
