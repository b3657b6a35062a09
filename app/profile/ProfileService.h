// ProfileService: the client of the users service's profile endpoints. It keeps nothing.
#pragma once
#include <map>

#include "app/core/config/GameConfig.h"
#include "app/net/ResponseInfo.h"
#include "app/net/Service.h"
#include "app/profile/ProfileData.h"
#include "app/profile/ProfileRequests.h"

namespace Corvid {
// Groups the calls by what they act on: one profile, a page of profiles, the signed-in user's
// status, and preferences. The type of the answer tells how a failure shows. A single profile
// comes in a Reply, a page in an optional that is empty after a failure, and a change as a bool. A
// page with nobody on it is thus still a success, with an empty ProfilesData.
class ProfileService : public Service<ProfileService> {
 public:
  // The profile lookups come in pairs: find_one asks for one profile and find for a page of them,
  // each plain, with_social or with_options.
  static constexpr const char* FETCH_PROFILE_ENDPOINT = "users://profiles/find_one";
  static constexpr const char* FETCH_PROFILE_WITH_SOCIAL_ENDPOINT = "users://profiles/find_one_with_social";
  static constexpr const char* FETCH_PROFILE_WITH_STATUS = "users://profiles/find_one_with_options";
  static constexpr const char* FETCH_PROFILES_ENDPOINT = "users://profiles/find";
  static constexpr const char* FETCH_PROFILES_WITH_SOCIAL_ENDPOINT = "users://profiles/find_with_social";
  static constexpr const char* FETCH_PROFILES_WITH_STATUS = "users://profiles/find_with_options";
  static constexpr const char* PROFILE_SEARCH_ENDPOINT = "users://profiles/search_by_username";
  static constexpr const char* SET_PROFILE_STATUS_PREFERENCE = "users://profiles/set_online_status";
  static constexpr const char* FETCH_ASSOCIATED_PROFILES_EP = "users://profiles/associated_profiles";
  static constexpr const char* SET_ONLINE_STATUS = "users://profiles/active";
  static constexpr const char* POST_EMAIL_OPT_IN_ENDPOINT = "users://profiles/toggle_email";
  static constexpr const char* GET_PROFILE_PREFERENCES = "users://profile_preferences/get_preferences";
  static constexpr const char* SET_PROFILE_PREFERENCES = "users://profile_preferences/set_preferences";
  static constexpr const char *FOLLOWING_KEY = "following", *FOLLOWER_KEY = "followers",
                              *IGNORED_KEY = "ignored";

  // The calls that answer this wrap it in an optional of their own, so there are two levels to
  // check: the outer one is empty when the call failed, the inner one when the reply held no
  // preferences.
  struct ProfilePreferencesResponse {
    std::optional<ProfilePreferencesDTO> PreferencesDto;
  };
  // With 20 profiles on a page and 95 in the whole list, ProfilesData holds 20 and TotalCount is
  // 95.
  struct ProfilesResponse {
    std::vector<ProfileData> ProfilesData;
    int TotalCount = 0;  // of all pages
  };
  using Profiles = std::map<GameConfig::AppName, ProfileData>;

  // These log a failure, and answer no data then.
  Task<Reply<ProfileData>> FetchProfile(const std::string& profileId);
  // The id is taken by reference here, but by value in IsGone. Keep the string alive until the
  // task has ended.
  Task<Reply<ProfileData>> FetchProfileWithSocial(const std::string& profileId);
  Task<Reply<ProfileData>> FetchProfileWithStatus(const std::string& profileId, bool withSocial);
  // Whether the server no longer knows the profile. False when the server can't tell.
  Task<bool> IsGone(std::string profileId);
  // Keyed by app, so there is at most one profile for each. The map isn't optional: an empty one
  // may mean a failure as well as no profiles.
  Task<Profiles> FetchAssociatedProfiles(std::vector<GameConfig::AppName> apps);
  Task<std::optional<ProfilesResponse>> FetchProfiles(const PagedRequest& request);
  Task<std::optional<ProfilesResponse>> FetchProfilesWithSocial(
      const ProfilesSocialFollowingRequest& request);
  Task<std::optional<ProfilesResponse>> FetchProfilesWithStatus(const PagedRequest& request,
                                                                bool withRelationships, bool withSocial);
  Task<std::optional<ProfilesResponse>> SearchProfiles(const ProfileSearchRequest& request);

  // Returns nothing to await, so the caller can't learn how it ended.
  void SetProfileStatusAsActive();
  Task<bool> SetProfileStatusPreference(std::string preference);

  // These tell the user of a failure.
  Task<bool> PostEmailOptInChoiceAsync(std::optional<bool> isEmailOptedIn);
  // Reading and saving answer in the same shape, so a screen can take its state from either.
  Task<std::optional<ProfilePreferencesResponse>> GetPreferences();
  Task<std::optional<ProfilePreferencesResponse>> SetPreferences(const PrivacyPreferences& privacy);
};
}  // namespace Corvid
