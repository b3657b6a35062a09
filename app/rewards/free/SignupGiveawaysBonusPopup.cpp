/*
 * Shows the signup bonus and answers whoever awaits WaitForClaim once the button is pressed. Views
 * and claims are tracked on the way.
 */
#include "app/rewards/free/SignupGiveawaysBonusPopup.h"

#include "app/services/AnalyticsManager.h"
#include "app/ui/popups/PopupOpening.h"
#include "engine/scene/ComponentTable.h"
#include "engine/ui/controls/Button.h"

namespace Corvid {
COMPONENT(SignupGiveawaysBonusPopup, FIELD(claimButton))

Ref<SignupGiveawaysBonusPopup> PopupManager::InstantiateSignupGiveawaysBonusPopup() {
  return Make<SignupGiveawaysBonusPopup>(signupGiveawaysBonusPopup);
}

void SignupGiveawaysBonusPopup::OnCreated() {
  AnalyticsManager::TrackRegistrationEvent(AnalyticsConstants::REGISTRATION_SIGNUP_BONUS_POPUP_VIEWED);
  Wire(claimButton, &SignupGiveawaysBonusPopup::OnClaim);
}

void SignupGiveawaysBonusPopup::OnClaim() {
  AnalyticsManager::TrackRegistrationEvent(AnalyticsConstants::REGISTRATION_SIGNUP_BONUS_POPUP_CLAIMED);
  AnalyticsManager::TrackFTUECompleted();
  // The answer is set before the popup closes. The other way round, the waiting caller could get
  // the false that stands for no claim.
  waitForClaimTask.Complete(true);
  Close();
}
}  // namespace Corvid
