/*
 * Decides from the local profile first, then from the server's personal info, whether the age
 * question must be put to the user, and posts the answer.
 */
#include "app/account/privacy/ConsentUtility.h"

#include "app/account/privacy/ConsentPopup.h"
#include "app/profile/PersonalInfoManager.h"
#include "app/profile/ProfileManager.h"
#include "app/ui/popups/PopupManager.h"

namespace Corvid {
Task<bool> ConsentUtility::CreateConsentPopup() {
  const std::shared_ptr<ProfileModel> profile = ProfileManager::GetCurrent();
  if (!profile) co_return false;
  if (profile->IsGuest()) co_return true;
  const auto info = co_await PersonalInfoManager::Instance()->GetPersonalInfo();
  // The user may have changed during the wait, and the info might then belong to someone else, so
  // the question counts as still open.
  const bool isSameUser = profile->GetId() == ProfileManager::GetCurrentId();
  if (!info || !isSameUser) co_return false;
  if (info->AgeVerification) co_return true;
  const Ref<ConsentPopupController> popup = PopupManager::Instance()->InstantiateConsentPopup();
  co_return bool(popup) && co_await popup->WaitForAnswer();
}

void ConsentUtility::SetAgeVerificationAndMarketingAcceptance(bool marketingAccepted, bool ageVerified) {
  // Nobody waits for this post, so the caller doesn't learn how it ended.
  Forget(PersonalInfoManager::Instance()->PostPersonalInfo(
      {.Consent = marketingAccepted ? "yes" : "no", .AgeVerification = ageVerified}));
}
}  // namespace Corvid
