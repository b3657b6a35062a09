#include "app/account/privacy/ConsentUtility.h"

#include "app/account/privacy/ConsentPopup.h"
#include "app/profile/PersonalInfoManager.h"
#include "app/profile/ProfileManager.h"
#include "app/ui/popups/PopupManager.h"

namespace Corvid {
Task<> ConsentUtility::CreateConsentPopup() {
  const std::shared_ptr<ProfileModel> profile = ProfileManager::GetCurrent();
  if (!profile || profile->IsGuest()) co_return;
  const auto info = co_await PersonalInfoManager::Instance()->GetPersonalInfo();
  const bool isSameUser = profile->GetId() == ProfileManager::GetCurrentId();
  if (!info || info->AgeVerification || !isSameUser) co_return;
  const Ref<ConsentPopupController> popup = PopupManager::Instance()->InstantiateConsentPopup();
  co_await Until([popup] { return !popup; });
}

void ConsentUtility::SetAgeVerificationAndMarketingAcceptance(bool marketingAccepted, bool ageVerified) {
  Forget(PersonalInfoManager::Instance()->PostPersonalInfo(
      {.Consent = marketingAccepted ? "yes" : "no", .AgeVerification = ageVerified}));
}
}  // namespace Corvid
