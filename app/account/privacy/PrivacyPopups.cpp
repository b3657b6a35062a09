// PrivacyPopups: the calls of PopupManager that ask for consent.
#include "app/account/privacy/ConsentPopup.h"
#include "app/account/privacy/PrivacyPopup.h"
#include "app/ui/popups/PopupOpening.h"

namespace Corvid {

// Creates the two consent popups from templates held by PopupManager; the privacy popup also takes
// the provider and the back key setting, while the age popup needs no arguments.
Ref<ConsentPopupController> PopupManager::InstantiateConsentPopup() {
  return Make<ConsentPopupController>(consentPopup);
}

Ref<PrivacyPopup> PopupManager::InstantiateDataPrivacyPopup(const Ref<IPrivacyProvider>& provider,
                                                            bool backButtonEnabled) {
  return Open<PrivacyPopup>(dataPrivacyPopup, provider, backButtonEnabled);
}
}  // namespace Corvid
