/*
 * Carries out what a user does to another collector, following, blocking or opening the profile,
 * and lets the user choose an online status. The toggles send the opposite of the state in the
 * profile they are given, and show a success popup once the server has agreed. They don't alter
 * that profile; the caller learns the outcome from the returned bool. Parameters are taken by
 * value because the coroutines go on after a wait.
 */
#include "app/profile/relations/SocialActions.h"

#include "app/core/text/TermLookup.h"
#include "app/profile/ProfileManager.h"
#include "app/profile/relations/SocialManager.h"
#include "app/routes/LayoutDefinitions.h"
#include "app/services/AnalyticsManager.h"
#include "app/ui/loading/LoadingLease.h"
#include "app/ui/navigation/Navigator.h"
#include "app/ui/popups/PopupManager.h"
#include "app/ui/popups/errors/ReportFailure.h"

namespace Corvid {
// An answer that reads as false is a failure. Whoever has signed in meanwhile isn't told of it.
template <class Answer>
static Task<Answer> TellIfFailed(Task<Answer> call) {
  // Copied before the wait, so that it can be compared with whoever is signed in afterwards.
  const std::string user = ProfileManager::GetCurrentId();
  const Answer answer = co_await call;
  if (!answer && user == ProfileManager::GetCurrentId()) PopupManager::Instance()->DisplayServerErrorPopup();
  co_return answer;
}

static Task<bool> Succeeds(Task<Reply<>> call) {
  // Lasts until this coroutine ends, so the loading display is released before the caller shows
  // its success popup.
  const LoadingLease loading;
  const Reply<> reply = co_await call;
  ReportFailure(reply);
  co_return bool(reply);
}

Task<bool> SocialActions::ToggleFollowing(ProfileViewModel profile) {
  // A collector not yet followed gives true, which asks the server to follow and later picks the
  // follow popup.
  const bool follow = !profile.Following;
  if (!co_await Succeeds(ProfileManager::GetSocial()->Follow(profile.Id, follow))) co_return false;
  if (follow)
    PopupManager::Instance()->DisplayFollowSuccessPopup(profile.GetUsername());
  else
    PopupManager::Instance()->DisplayUnfollowSuccessPopup(profile.GetUsername());
  co_return true;
}

Task<bool> SocialActions::ToggleIgnored(ProfileViewModel profile) {
  const bool ignore = !profile.Ignored;
  if (!co_await Succeeds(ProfileManager::GetSocial()->SetIgnored(profile.Id, ignore))) co_return false;
  PopupManager::Instance()->DisplayBlockSuccessPopup(ignore, profile.GetUsername());
  // Tracked after the server's agreement, so a failed attempt isn't counted as a block or unblock.
  AnalyticsManager::TrackEvent(
      ignore ? AnalyticsConstants::OTHER_PROFILE_BLOCK : AnalyticsConstants::OTHER_PROFILE_UNBLOCK,
      {AnalyticsConstants::PROFILE_ID_EVENT, profile.Id});
  co_return true;
}

Task<std::shared_ptr<ProfileModel>> SocialActions::FetchProfile(std::string profileId) {
  const LoadingLease loading;
  co_return co_await TellIfFailed(
      ProfileManager::Instance()->FetchProfileWithStatus(std::move(profileId), true));
}

Task<> SocialActions::OpenProfile(std::string profileId) {
  // Without a profile nothing opens; FetchProfile has dealt with the error popup by then.
  if (const std::shared_ptr<ProfileModel> profile = co_await FetchProfile(std::move(profileId)))
    Navigator::Open(LayoutDefinitions::GetOtherUserProfileScreen(ProfileViewModel(profile)));
}

static void HandleStatusPreferenceChanged(int index) {
  // The popup can start with -1, meaning no choice, so an index outside the order is ignored.
  if (index >= 0 && index < std::ssize(ProfileManager::StatusPreferenceOrder))
    Forget(ProfileManager::Instance()->SetStatusPreference(ProfileManager::StatusPreferenceOrder[index]));
}

void SocialActions::ChooseOnlineStatus(std::vector<Sprite> images) {
  const std::shared_ptr<ProfileModel> own = ProfileManager::GetCurrent();
  if (!own) return;
  const auto& order = ProfileManager::StatusPreferenceOrder;
  const auto chosen = std::find(std::begin(order), std::end(order), own->GetStatusPreference());
  const auto text = [](const char* term) { return TermLookup::Get(term); };
  PopupManager::Instance()->InstantiateButtonListWithImagePopup(
      {.StartingIndex = chosen == std::end(order) ? -1 : int(chosen - order),
       .OnSave = HandleStatusPreferenceChanged,
       .ButtonImages = std::move(images),
       .ButtonTexts = {text("ProfileMenu/STATUS_ONLINE"), text("ProfileMenu/STATUS_APPEAR_AWAY"),
                       text("ProfileMenu/STATUS_INVISIBLE"), text("ProfileMenu/STATUS_FOLLOWING_ONLY")},
       .ButtonDescriptions = {"", "", text("ProfileMenu/STATUS_INVISIBLE_DESCRIPTION"),
                              text("ProfileMenu/STATUS_FOLLOWING_ONLY_DESCRIPTION")}});
}
}  // namespace Corvid
