// ProfileManager: holds the signed-in user's profile in each edition, and fetches other people's.
#pragma once
#include <map>

#include "app/core/config/GameConfig.h"
#include "app/core/startup/IStartupSystemAsync.h"
#include "app/core/storage/Cache.h"
#include "app/net/Owed.h"
#include "app/profile/ProfileList.h"
#include "app/profile/ProfileModel.h"
#include "app/profile/ProfileViewModel.h"
#include "engine/base/Latest.h"
#include "engine/base/Singleton.h"
#include "engine/base/Time.h"

namespace Corvid {
class SocialManager;
struct PagedRequest;
struct ProfileSearchRequest;
struct ProfilesSocialFollowingRequest;
template <class T>
struct Reply;

class ProfileManager : public StartupSingleton<ProfileManager>, public IStartupSystemAsync {
 public:
  static constexpr const char *STATUS_ONLINE = "online", *STATUS_AWAY = "away", *STATUS_OFFLINE = "offline";
  static constexpr const char *STATUS_NORMAL = "normal", *STATUS_AWAY_ALWAYS = "away_always",
                              *STATUS_OFFLINE_ALWAYS = "offline_always",
                              *STATUS_FRIENDS_ONLY = "friends_only";
  // The order in which the status menu lists these preferences.
  static constexpr const char* StatusPreferenceOrder[] = {STATUS_NORMAL, STATUS_AWAY_ALWAYS,
                                                          STATUS_OFFLINE_ALWAYS, STATUS_FRIENDS_ONLY};

  ProfileManager();
  Task<bool> StartupAsync() override;
  static Ref<SocialManager> GetSocial();

  // The signed-in user's profile in the running edition.
  // Null before the first login, and before there is a manager.
  static std::shared_ptr<ProfileModel> GetCurrent();
  // The id of the current profile. Empty when there is none.
  static std::string GetCurrentId();
  bool HasProfileForApp(GameConfig::AppName app) const { return profiles.contains(app); }
  void SetProfile(GameConfig::AppName app, ProfileData data);
  // Makes a profile of a record that came with some other answer. Null without a record.
  static std::shared_ptr<ProfileModel> CreateProfile(std::optional<ProfileData> data);

  // To be called after a login: makes the profile with the stored id the current one.
  Task<bool> FetchBundleCurrentProfile();
  // Fetches the user's profiles in all supported editions.
  Task<bool> FetchAssociatedProfiles();
  // When no answer comes, the profile follows as soon as it can.
  Task<bool> RefreshCurrentProfile(bool triggerProfileUpdateEvent, bool withSocial,
                                   bool pullAgainToUpdateCollectionScore);
  // False while the answer to that is still to come. The purse may show what is spent already.
  bool IsCurrentUpToDate() const { return newestCameAt >= refreshBegan; }
  // Applies the record that came with a purchase or a reward, unless a newer record has been applied since it
  // came: celebrations take their time.
  void UpdateCurrentUserProfile(std::optional<ProfileData> data, bool triggerProfileUpdateEvent,
                                bool pullAgainToUpdateCollectionScore, double cameAt = RealTime());

  // Both update the current profile, and tell the user of a failure themselves.
  Task<bool> GetPreferences();
  Task<bool> SetPreferences(PrivacyPreferences privacy);
  void SetProfileStatusAsActive();
  // The choice shows at once, and is taken back when the server refuses.
  // StatusPreferenceChangedEvent tells of both.
  Task<bool> SetStatusPreference(std::string preference);

  // Both answer null when no profile came. The user's own also updates the current one.
  Task<std::shared_ptr<ProfileModel>> FetchProfile(std::string profileId, bool withSocial);
  Task<std::shared_ptr<ProfileModel>> FetchProfileWithStatus(std::string profileId, bool withSocial);
  // Answers the signed-in user, the collector who was looked at last, or a fetched profile.
  // Empty when the fetch fails.
  Task<ProfileViewModel> GetProfileWithId(std::string profileId);
  std::optional<ProfileViewModel> TryGetProfileWithIdFromCache(const std::string& profileId);

  // These answer a page of profiles in the server's order. None when the call failed, which is logged.
  static Task<std::optional<ProfileList>> FetchProfiles(const PagedRequest& request);
  Task<std::optional<ProfileList>> FetchProfilesWithSocial(ProfilesSocialFollowingRequest request);
  static Task<std::optional<ProfileList>> FetchProfilesWithStatus(const PagedRequest& request,
                                                                  bool withRelationships, bool withSocial);
  static Task<std::optional<ProfileList>> SearchProfiles(const ProfileSearchRequest& request);
  static Task<std::optional<CountedProfiles>> SearchProfilesWithCount(const ProfileSearchRequest& request);

  void TriggerProfileUpdate(bool triggerProfileUpdateEvent);
  void SetProfileHeader(const ProfileViewModel& profile);
  // Shows the profile as soon as it has come, unless the header was given another one meanwhile.
  void SetProfileHeader(const std::string& profileId);
  // The header's button that leads to the currency store.
  void SetProfileHeaderCurrencyButton(const Ref<Button>& button);
  void ToggleProfileHeaderCurrencyButton(bool interactable);

 private:
  static constexpr unsigned VIEWED_PROFILE_SECONDS = 300;

  struct Refresh {
    bool TriggersUpdateEvent, WithSocial, PullsAgainForScore;
    auto operator<=>(const Refresh&) const = default;
  };
  Task<bool> Pull(Refresh wanted);
  Task<bool> TryRefresh(Refresh wanted);
  Task<Reply<ProfileData>> FetchProfileData(std::string profileId, bool withSocial);
  std::shared_ptr<ProfileModel> TakeFetched(Reply<ProfileData> reply, bool withSocial);
  std::shared_ptr<ProfileModel> TakeOwn(const std::shared_ptr<ProfileModel>& fetched, bool isOld);
  void RefreshViewedProfile(const std::shared_ptr<ProfileModel>& profile);
  Task<bool> ChangeStatusPreference(Task<bool> formerChange, std::string preference);
  Task<bool> ShowInHeader(std::string profileId, Latest::Run run);
  void ForgetViewedProfile() { otherUserProfileViewCache.Clear(); }

  std::map<GameConfig::AppName, std::shared_ptr<ProfileModel>> profiles;
  Cache<std::string, ProfileViewModel> otherUserProfileViewCache{VIEWED_PROFILE_SECONDS, 1};
  Owed header;
  std::map<Refresh, Owed> refreshes;  // none makes up for another that asks for more
  Task<bool> statusChange;
  double newestCameAt = 0;  // when the latest record of the current profile came, in real time
  double refreshBegan = 0;
  Ref<Button> profileHeaderCurrencyButton;
};
}  // namespace Corvid
