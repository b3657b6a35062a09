#include "app/account/privacy/ConsentPopup.h"

#include "app/account/privacy/ConsentUtility.h"
#include "app/core/text/TermLookup.h"
#include "app/profile/ProfileManager.h"
#include "app/services/browser/WebBrowserView.h"
#include "engine/scene/ComponentTable.h"
#include "engine/ui/controls/Button.h"
#include "engine/ui/controls/Toggle.h"

namespace Corvid {
RECORD(ConsentPopupModel, FIELD(IsAgeVerified, "ageVerified"),
       FIELD(IsMarketingAccepted, "marketingAccepted"))
COMPONENT(ConsentPopupView, FIELD(ageVerificationToggle), FIELD(marketingAcceptToggle), FIELD(confirmButton),
          FIELD(learnMoreButton))
COMPONENT(ConsentPopupController, FIELD(consentPopupModel), FIELD(consentPopupView))

void ConsentPopupView::OnEnabled() {
  confirmButton->SetInteractable(ageVerificationToggle->IsOn());
  ListenWhileEnabled(ageVerificationToggle->Changed, &ConsentPopupView::OnAgeToggled);
  ListenWhileEnabled(marketingAcceptToggle->Changed, &ConsentPopupView::OnMarketingToggled);
  ListenWhileEnabled(confirmButton->Clicked, &ConsentPopupView::OnConfirmClicked);
  ListenWhileEnabled(learnMoreButton->Clicked, &ConsentPopupView::OnLearnMoreClicked);
}

void ConsentPopupView::SetMarketingAccepted(bool isOn) {
  marketingAcceptToggle->SetOn(isOn);
}

void ConsentPopupView::OnAgeToggled(bool isOn) {
  confirmButton->SetInteractable(isOn);
  OnAgeVerified.Raise(isOn);
}

void ConsentPopupController::OnEnabled() {
  ListenWhileEnabled(consentPopupView->OnAgeVerified, &ConsentPopupController::OnAgeVerified);
  ListenWhileEnabled(consentPopupView->OnMarketingAccepted, &ConsentPopupController::OnMarketingAccepted);
  ListenWhileEnabled(consentPopupView->OnConfirmation, &ConsentPopupController::OnConfirmation);
  ListenWhileEnabled(consentPopupView->OnLearnMore, &ConsentPopupController::OnLearnMore);
}

// Users who have asked for news in the sign-up form must not lose them by confirming their age.
void ConsentPopupController::OnStarted() {
  const std::shared_ptr<ProfileModel> profile = ProfileManager::GetCurrent();
  if (profile && profile->GetEmailOptIn().value_or(profile->IsEmailOn()))
    consentPopupView->SetMarketingAccepted(true);
}

void ConsentPopupController::OnConfirmation() {
  if (!consentPopupModel.IsAgeVerified) return;
  if (const std::shared_ptr<ProfileModel> profile = ProfileManager::GetCurrent())
    profile->SetEmailOn(consentPopupModel.IsMarketingAccepted);
  ConsentUtility::SetAgeVerificationAndMarketingAcceptance(consentPopupModel.IsMarketingAccepted, true);
  answer.Complete(true);
  Close();
}

void ConsentPopupController::OnLearnMore() {
  WebBrowserView::LaunchURL(TermLookup::Get("Profiles/GDPR_NOTICE_LEARN_MORE_LINK"));
}
}  // namespace Corvid
