/*
 * Picks the consent provider, hands it the stored choice of the current user, and asks for a
 * choice when the profile has none. InitializeProvider runs at startup, after a change of user and
 * after a late fetch of the preferences. TryShowPrivacyPopup leads to the short question, which
 * can go on to the full popup, while ForceShowPrivacyPopup goes to the full popup directly. Both
 * pass through FetchMissingPreferences, so a failed fetch stops either of them.
 */
#include "app/account/privacy/PrivacyManager.h"

#include <fmt/format.h>

#include "app/account/AuthorizationManager.h"
#include "app/account/UserChanged.h"
#include "app/account/privacy/ConsentSdkPrivacyProvider.h"
#include "app/core/config/ConfigManager.h"
#include "app/core/events/GlobalEventDispatcher.h"
#include "app/core/log/AppLog.h"
#include "app/core/text/TermLookup.h"
#include "app/net/Owed.h"
#include "app/profile/ProfileManager.h"
#include "app/ui/loading/LoadingLease.h"
#include "app/ui/popups/Ask.h"
#include "engine/scene/ComponentTable.h"
#include "engine/scene/SceneObject.h"
#include "engine/ui/input/Heed.h"

namespace Corvid {
COMPONENT(PrivacyManager)

Task<bool> PrivacyManager::StartupAsync() {
  // Must come first, since InitializeProvider gives up at once while provider is null.
  SelectProvider();
  Forget(InitializeProvider());
  Listen(GlobalEventDispatcher::Of<UserChanged>(), &PrivacyManager::OnUserChanged);
  co_return true;
}

void PrivacyManager::SelectProvider() {
  const std::string name = ConfigManager::Get(ConfigSection::Privacy, "providerName", DEFAULT_PROVIDER_NAME);
  // An unknown name leaves provider null. The popups then stay closed, because TryShowPrivacyPopup
  // and ForceShowPrivacyPopup both test for it.
  if (name == CONSENT_SDK_PROVIDER)
    provider = GetObject()->Add<ConsentSdkPrivacyProvider>();
  else
    AppLog::LogError("PrivacyManager.SelectProvider() Unsupported provider! providerName=" + name);
}

Task<bool> PrivacyManager::InitializeProvider() {
  if (!provider) co_return false;
  try {
    co_await provider->Initialize();
    // Read after the wait, so that the choice passed on is that of whoever is the user now.
    // Without a profile the provider gets an empty optional.
    const std::shared_ptr<ProfileModel> profile = ProfileManager::GetCurrent();
    provider->UpdatePrivacyPreferences(profile ? profile->GetPrivacyPreferences() : std::nullopt);
    co_return true;
  } catch (const std::exception& error) {
    AppLog::LogError(fmt::format(
        "PrivacyManager.InitializeProvider() Exception when initializing provider e={0}", error.what()));
    co_return false;
  }
}

// A login tells of the new user before the preferences have come.
Task<> PrivacyManager::OnUserChanged() {
  if (!AuthorizationManager::IsAdmitted() && !co_await AuthorizationManager::WaitForLoginFlow().Or(false))
    co_return;
  co_await InitializeProvider();
}

Task<bool> PrivacyManager::TryShowPrivacyPopup() {
  const std::shared_ptr<ProfileModel> profile = ProfileManager::GetCurrent();
  if (!provider || !provider->IsInitialized() || !profile) co_return false;
  // An answer that can't be read now would be overwritten. The next visit home tries again.
  if (!co_await Owed::Silently([this] { return FetchMissingPreferences(); })) co_return false;
  // The fetch may have taken a while: the user can be another one by now, or the fetched
  // preferences may already hold an answer.
  if (profile != ProfileManager::GetCurrent() || profile->HasSetPrivacyPreferences()) co_return false;
  // A user who comes home again meanwhile meets the question that is still open.
  if (question.IsDone()) question = AskQuestion();
  co_await Outcome{question};
  // A question that ended without a result counts as unanswered.
  co_return question.Peek() && *question.Peek();
}

// False when the preferences are still unknown, which the user was told unless this was done silently.
Task<bool> PrivacyManager::FetchMissingPreferences() {
  const std::shared_ptr<ProfileModel> profile = ProfileManager::GetCurrent();
  // Without a profile there is nothing to fetch, so this isn't a failure.
  if (!profile || profile->HasPreferences()) co_return true;
  const LoadingLease loading;
  if (!co_await ProfileManager::Instance()->GetPreferences()) co_return false;
  // The earlier run had no preferences to pass on, so the provider is brought up to date before a
  // popup reads from it.
  co_await InitializeProvider();
  co_return true;
}

Task<bool> PrivacyManager::AskQuestion() {
  // Numbers the buttons in the order in which they are listed below, from 0, so the two lists must
  // change together. The back key triggers button 1 and thus rejects all.
  enum { ALLOW_ALL, REJECT_ALL, VIEW_OPTIONS };
  using enum PopupButtonData::Style;
  Pointer::Rest(1.2);  // whoever still taps through a celebration would consent unread
  const std::optional<int> answer = co_await Ask(PopupWindowData{
      .Message = TermLookup::Get("Settings/PRIVACY_POPUP"),
      .Buttons = {{.DisplayText = TermLookup::Get("Settings/PRIVACY_ALLOW_ALL")},
                  {.DisplayText = TermLookup::Get("Settings/PRIVACY_REJECT_ALL"),
                   .DisplayStyle = Muted,
                   .TriggerOnBack = true},
                  {.DisplayText = TermLookup::Get("Settings/PRIVACY_VIEW_OPTIONS"), .DisplayStyle = Muted}}});
  if (answer == ALLOW_ALL) provider->OnAllowAllButtonClick();
  if (answer == REJECT_ALL) provider->OnRejectAllButtonClick();
  // The full popup gets no back handler here, and its result becomes the result of the short
  // question.
  if (answer == VIEW_OPTIONS) co_return co_await provider->ForcePrivacyPopupAsync(false);
  // Without an answer nothing was stored, so a later TryShowPrivacyPopup can ask again.
  co_return answer.has_value();
}

void PrivacyManager::ForceShowPrivacyPopup(bool backButtonEnabled) {
  if (provider) Forget(ShowOptions(backButtonEnabled));
}

Task<> PrivacyManager::ShowOptions(bool backButtonEnabled) {
  if (co_await FetchMissingPreferences()) co_await provider->ForcePrivacyPopupAsync(backButtonEnabled);
}
}  // namespace Corvid
