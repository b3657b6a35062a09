/*
 * Changes the account's e-mail address and posts whether it may be written to. ChangeEmail
 * refreshes the profile and then either tells that the address is confirmed or opens a popup for a
 * new one. What is typed there is checked, posted and followed by a verification mail. A loading
 * lease covers the waits.
 */
#include "app/settings/EmailSettings.h"

#include "app/account/LoginNavigationHandler.h"
#include "app/core/text/EmailUtility.h"
#include "app/core/text/TermLookup.h"
#include "app/net/Call.h"
#include "app/profile/PersonalInfoManager.h"
#include "app/profile/ProfileManager.h"
#include "app/profile/ProfileService.h"
#include "app/ui/loading/LoadingLease.h"
#include "app/ui/popups/PopupManager.h"
#include "app/ui/popups/PopupPanel.h"
#include "app/ui/popups/choosers/InputFieldPopup.h"
#include "engine/base/text/Text.h"
#include "engine/draw/text/Markup.h"

namespace Corvid {
static constexpr double CONFIRMED_SECONDS = 1;

// Tells why the user can't have this address. Empty when they can.
static Task<std::string> FindRefusal(std::string email) {
  // The form is checked first, which spares a request for an address that can't be right.
  if (!EmailUtility::IsValid(email)) co_return TermLookup::Get("Profiles/EMAIL_INVALID");
  const auto answer = co_await PersonalInfoManager::Create()->CheckEmail({email});
  if (!answer) co_return TermLookup::Get("Settings/EMAIL_NOT_CHECKED");
  // Only status 200 lets the address through. Otherwise the server's own words are shown, or a
  // general text when it sent none.
  if (answer->status_code == 200) co_return "";
  co_return answer->msg.empty() ? TermLookup::Get("Settings/EMAIL_NOT_CHECKED") : answer->msg;
}

// Asks for the profile again before comparing, as the one at hand may be older than the change.
static Task<bool> IsOwnAddress(std::string email) {
  co_await ProfileManager::Instance()->RefreshCurrentProfile(true, false, false);
  const std::shared_ptr<ProfileModel> profile = ProfileManager::GetCurrent();
  co_return bool(profile) && SameText(profile->GetEmail(), email);
}

// The popup stays open for another try until the address is changed.
static Task<> PostNewEmail(Ref<InputFieldPopup> popup, std::string email) {
  LoadingLease loading;
  const std::string refusal = co_await FindRefusal(email);
  // The user may have closed the popup during the check; then nothing is posted.
  if (!popup) co_return;
  if (!refusal.empty()) co_return popup->ShowWarningText(refusal);

  const auto reply = co_await PersonalInfoManager::Create()->PostUpdateEmail({email});
  // Without an answer the change may still have gone through, so the profile is asked. An answer
  // with another code is taken as a failure.
  const bool isChanged = reply.Info.ResponseCode == 200 ||
                         (!reply && co_await WasDone(reply, [email] { return IsOwnAddress(email); }));
  // Released before any popup is shown.
  loading.Release();
  if (!isChanged) co_return PopupManager::Instance()->DisplayServerErrorPopup(reply);
  LoginNavigationHandler::SendVerificationEmail(email);
  popup.Try(&InputFieldPopup::Close);
}

static void AskForNewEmail(const std::string& currentEmail) {
  const Ref<InputFieldPopup> popup = PopupManager::Instance()->InstantiateInputFieldPopup(
      {.title = TermLookup::Get("Settings/CHANGE_EMAIL_POPUP_TITLE"),
       .description = fmt::format("{}\n\n{} {}", TermLookup::Get("Settings/CHANGE_EMAIL_POPUP_BODY"),
                                  TermLookup::Get("Common/CURRENT_EMAIL"), EscapeMarkup(currentEmail)),
       .confirmText = TermLookup::Get("Settings/CHANGE_EMAIL"),
       .cancelText = TermLookup::Get("Common/Cancel"),
       .placeholderText = TermLookup::Get("Common/ENTER_NEW_EMAIL")});
  if (!popup) return;
  // Shared by all calls of the callback, so a second tap does nothing while the first post is
  // still running.
  const auto posting = std::make_shared<Task<>>();
  popup->SetConfirmCallback([popup, posting](const std::string& typed) {
    if (posting->IsDone()) *posting = PostNewEmail(popup, Trim(typed));
  });
}

// The address may have been confirmed since the profile was last read, so it is refreshed before
// the choice below.
Task<> ChangeEmail() {
  LoadingLease loading;
  co_await ProfileManager::Instance()->RefreshCurrentProfile(true, false, true);
  loading.Release();
  const std::shared_ptr<ProfileModel> profile = ProfileManager::GetCurrent();
  if (!profile) co_return;
  if (profile->IsRegisteredAndVerified())
    PopupManager::Instance()->ShowPassive(TermLookup::Get("Profiles/VERIFY_SUCCESS"), CONFIRMED_SECONDS);
  else
    AskForNewEmail(profile->GetEmail());
}

Task<bool> PostEmailOptInChoice(bool isEmailOptedIn) {
  const LoadingLease loading;
  const bool isPosted = co_await ProfileService::Instance()->PostEmailOptInChoiceAsync(isEmailOptedIn);
  // Refreshed after a failure too, since OnReceiveEmailsSwitched then sets its switch from the
  // profile.
  co_await ProfileManager::Instance()->RefreshCurrentProfile(true, false, false);
  co_return isPosted;
}
}  // namespace Corvid
