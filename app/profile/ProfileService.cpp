/*
 * Turns each question about profiles into a request record, sends it through Call or CallPage, and
 * unwraps the answer for the caller. Fetches of a single profile keep the reply's error details
 * beside the data, while those of several drop them and answer with an empty value or map.
 * Preference and opt-in calls also tell the user of a failure. ProfileIn, ProfilesIn and
 * PreferencesIn hold the unwrapping that the methods share.
 */
#include "app/profile/ProfileService.h"

#include "app/net/Call.h"
#include "app/net/ErrorCodes.h"
#include "app/net/Request.h"
#include "app/profile/ProfileManager.h"
#include "app/ui/popups/PopupManager.h"
#include "app/ui/popups/errors/ReportFailure.h"
#include "engine/base/records/FieldList.h"

namespace Corvid {
namespace {
// The id travels as a filter in the Request part, not as a member. That is why the records of this
// struct and of ProfileStatusRequest need only BASE(Request) to include it.
struct ProfileRequest : Request {
  explicit ProfileRequest(const std::string& profileId) { AddFilter("id", profileId); }
};
struct ProfileStatusRequest : ProfileRequest {
  std::vector<std::string> Relationships;
  bool WithSocial = false, WithStatus = true;
};
// Relationships is optional here, so that a request which asks for none differs from one with an
// empty list.
struct ProfilesStatusRequest : PagedRequestOf<ProfilesStatusRequest> {
  std::optional<std::vector<std::string>> Relationships;
  bool WithSocial = false, WithStatus = true;
};
struct StatusPreferenceRequest : Request {
  std::string StatusPreference;
};
// Stands alone, without the Request base, and so carries the id as a plain field. Naming just the
// id in braces leaves both flags true.
struct ProfileSocialFollowingRequest {
  std::string ProfileId;
  bool Following = true, Ignored = true;
};
struct AssociatedProfileRequest : Request {
  std::vector<std::string> Apps;
};
struct EmailOptInRequest : Request {
  std::optional<bool> EmailOptIn;
};
struct SetProfilePreferencesRequest : Request {
  PrivacyPreferences Privacy;
};
// The member bears the name of its type, so the type has to be written with its namespace.
struct ProfileResponse {
  std::optional<Corvid::ProfileData> ProfileData;
};
// An edition may come with a null in place of a profile, hence the optional.
struct AssociatedProfileResponse {
  OrderedMap<std::string, std::optional<ProfileData>> Profiles;
};
}  // namespace

RECORD(ProfileRequest, BASE(Request))
RECORD(ProfileStatusRequest, FIELD(Relationships, "relationships"), FIELD(WithSocial, "with_social"),
       FIELD(WithStatus, "with_online_status"), BASE(Request))
RECORD(ProfilesStatusRequest, FIELD(Relationships, "relationships"), FIELD(WithSocial, "with_social"),
       FIELD(WithStatus, "with_online_status"), BASE(PagedRequest))
RECORD(StatusPreferenceRequest, FIELD(StatusPreference, "online_status_preference"), BASE(Request))
RECORD(ProfileService::ProfilesResponse, FIELD(ProfilesData, "profiles"), FIELD(TotalCount, "count"))
RECORD(ProfileSocialFollowingRequest, FIELD(ProfileId, "id"), FIELD(Following, "following"),
       FIELD(Ignored, "ignored"))
RECORD(AssociatedProfileRequest, FIELD(Apps, "apps"), BASE(Request))
RECORD(EmailOptInRequest, FIELD(EmailOptIn, "email_opt_in"), BASE(Request))
RECORD(SetProfilePreferencesRequest, FIELD(Privacy, "privacy"), BASE(Request))
RECORD(ProfileResponse, FIELD(ProfileData, "profile"))
RECORD(AssociatedProfileResponse, FIELD(Profiles, "data"))
RECORD(ProfileService::ProfilePreferencesResponse, FIELD(PreferencesDto, "profile_preferences"))

static Task<Reply<ProfileData>> ProfileIn(Task<Reply<ProfileResponse>> call) {
  Reply<ProfileResponse> reply = co_await call;
  // The profile is taken out before the reply is moved from. A failed call, or an answer without a
  // profile, gives empty Data, and the reply's details go along so that callers can still read the
  // error code.
  std::optional<ProfileData> data = reply ? std::move(reply.Data->ProfileData) : std::nullopt;
  co_return Reply<ProfileData>{std::move(reply), std::move(data)};
}

static std::vector<std::string> AllRelationships() {
  return {ProfileService::FOLLOWING_KEY, ProfileService::FOLLOWER_KEY, ProfileService::IGNORED_KEY};
}

static void TellFailure(const ResponseInfo& reply, const char* description) {
  // Cancelled calls stay silent, and so does a failure that comes while there is no PopupManager
  // to show it.
  if (!reply && !reply.IsCancelled() && PopupManager::Instance())
    PopupManager::Instance()->DisplayServerErrorPopup(reply, description);
}

Task<Reply<ProfileData>> ProfileService::FetchProfile(const std::string& profileId) {
  return ProfileIn(Call<ProfileResponse>(Asks(FETCH_PROFILE_ENDPOINT), ProfileRequest(profileId), {},
                                         "Server returned null on Profile find_one"));
}

Task<Reply<ProfileData>> ProfileService::FetchProfileWithSocial(const std::string& profileId) {
  return ProfileIn(Call<ProfileResponse>(Asks(FETCH_PROFILE_WITH_SOCIAL_ENDPOINT),
                                         ProfileSocialFollowingRequest{profileId}, {},
                                         "Server returned null on Profile find_one_with_social"));
}

Task<Reply<ProfileData>> ProfileService::FetchProfileWithStatus(const std::string& profileId,
                                                                bool withSocial) {
  // The braces fill the base, the relationships and WithSocial in that order, and WithStatus keeps
  // its default of true. The relationships are named even when withSocial is false.
  const ProfileStatusRequest request{ProfileRequest(profileId), AllRelationships(), withSocial};
  return ProfileIn(Call<ProfileResponse>(Asks(FETCH_PROFILE_WITH_STATUS), request, {},
                                         "Server returned null on Profile find_with_options"));
}

Task<bool> ProfileService::IsGone(std::string profileId) {
  const auto reply = co_await Call<ProfileResponse>(Asks(FETCH_PROFILE_ENDPOINT), ProfileRequest(profileId));
  // Only the server's word that the record isn't there counts as gone. Any other failure, such as
  // a lost connection, answers false, so false doesn't prove that the profile exists.
  co_return reply.ErrorCode == ErrorCodes::NOT_FOUND_IN_DATABASE;
}

Task<ProfileService::Profiles> ProfileService::FetchAssociatedProfiles(
    std::vector<GameConfig::AppName> apps) {
  AssociatedProfileRequest request;
  for (const GameConfig::AppName app : apps) request.Apps.push_back(ToLower(EnumName(app)));
  // The filter repeats the list of names, so it has to be added after the loop has filled it.
  request.AddFilter("apps", request.Apps);
  const auto reply = co_await Call<AssociatedProfileResponse>(
      Asks(FETCH_ASSOCIATED_PROFILES_EP), request, {},
      "Server returned null when pulling associated profiles", {.Whole = true});
  Profiles profiles;
  // A failed call gives an empty map, which the caller can't tell from a user without profiles.
  if (!reply) co_return profiles;
  // Names that match no known edition are skipped, as are editions without a profile. If three
  // entries come and one is null, the map holds at most two.
  for (const auto& [name, profile] : reply.Data->Profiles)
    if (const auto app = ParseEnum<GameConfig::AppName>(name); app && profile) profiles[*app] = *profile;
  co_return profiles;
}

using ProfilesResponse = ProfileService::ProfilesResponse;

static Task<std::optional<ProfilesResponse>> ProfilesIn(Task<PageReply<ProfilesResponse>> call) {
  PageReply<ProfilesResponse> reply = co_await call;
  // The error details end here: callers see only that no page came.
  co_return reply ? std::move(reply.Data) : std::nullopt;
}

Task<std::optional<ProfilesResponse>> ProfileService::FetchProfiles(const PagedRequest& request) {
  return ProfilesIn(CallPage<ProfilesResponse>(Asks(FETCH_PROFILES_ENDPOINT), request, {},
                                               "Server returned null on Profiles find"));
}

Task<std::optional<ProfilesResponse>> ProfileService::FetchProfilesWithSocial(
    const ProfilesSocialFollowingRequest& request) {
  return ProfilesIn(CallPage<ProfilesResponse>(Asks(FETCH_PROFILES_WITH_SOCIAL_ENDPOINT), request, {},
                                               "Server returned null on Profiles find_with_social"));
}

Task<std::optional<ProfilesResponse>> ProfileService::FetchProfilesWithStatus(const PagedRequest& request,
                                                                              bool withRelationships,
                                                                              bool withSocial) {
  ProfilesStatusRequest withStatus;
  // Copies just the PagedRequest part into the new request. Members that a derived request adds,
  // such as the Keyword of a ProfileSearchRequest, don't come along.
  static_cast<PagedRequest&>(withStatus) = request;
  if (withRelationships) withStatus.Relationships = AllRelationships();
  withStatus.WithSocial = withSocial;
  return ProfilesIn(CallPage<ProfilesResponse>(Asks(FETCH_PROFILES_WITH_STATUS), withStatus, {},
                                               "Server returned null on Profiles find_with_options"));
}

Task<std::optional<ProfilesResponse>> ProfileService::SearchProfiles(const ProfileSearchRequest& request) {
  return ProfilesIn(CallPage<ProfilesResponse>(Asks(PROFILE_SEARCH_ENDPOINT), request, {},
                                               "Server returned null on Profile search"));
}

static Task<bool> HoldsStatusPreference(std::string preference) {
  // Asks the server afresh instead of reading the current profile, because SetStatusPreference
  // shows the choice there before the server has agreed. The preference is taken by value, as it
  // is still needed after the wait.
  const std::optional<ProfileData> own =
      (co_await ProfileService::Instance()->FetchProfile(ProfileManager::GetCurrentId())).Data;
  // A failed fetch counts as not holding the preference.
  co_return own && own->StatusPreference == preference;
}

Task<bool> ProfileService::SetProfileStatusPreference(std::string preference) {
  const Reply<> reply =
      co_await Call(Sets(SET_PROFILE_STATUS_PREFERENCE), StatusPreferenceRequest{{}, preference}, {},
                    "Setting the online status");
  // The reply alone doesn't settle the matter: WasDone also gets a way to look up what the server
  // now holds. The lambda copies the preference, which is why the request above must not move it
  // away. The failure is reported only when this answers false.
  if (co_await WasDone(reply, [=] { return HoldsStatusPreference(preference); })) co_return true;
  ReportFailure(reply);
  co_return false;
}

void ProfileService::SetProfileStatusAsActive() {
  // Nothing is returned, so callers can't learn whether the call succeeded.
  Forget(Call(Keeps(SET_ONLINE_STATUS), {}, {}, {}, {.Verb = HttpVerb::Get}));
}

Task<bool> ProfileService::PostEmailOptInChoiceAsync(std::optional<bool> isEmailOptedIn) {
  const Reply<> reply =
      co_await Call(Sets(POST_EMAIL_OPT_IN_ENDPOINT), EmailOptInRequest{{}, isEmailOptedIn});
  // A cancelled call shows no popup but still answers false, so the caller can't take false to
  // mean that the user was told.
  TellFailure(reply, "ProfileService failed to set email opt-in/out");
  co_return bool(reply);
}

using PreferencesResponse = ProfileService::ProfilePreferencesResponse;

// Serves both reading and setting, since the server answers either with the preferences. The
// failure is told here, so callers needn't show it again, and they get whatever Data the reply
// holds.
static Task<std::optional<PreferencesResponse>> PreferencesIn(Task<Reply<PreferencesResponse>> call) {
  const Reply<PreferencesResponse> reply = co_await call;
  TellFailure(reply, "ProfileService failed to retrieve profile preferences");
  co_return reply.Data;
}

Task<std::optional<PreferencesResponse>> ProfileService::GetPreferences() {
  return PreferencesIn(Call<PreferencesResponse>(Asks(GET_PROFILE_PREFERENCES), Request()));
}

Task<std::optional<PreferencesResponse>> ProfileService::SetPreferences(const PrivacyPreferences& privacy) {
  // The empty braces stand for the Request base, which comes before the privacy member.
  return PreferencesIn(
      Call<PreferencesResponse>(Sets(SET_PROFILE_PREFERENCES), SetProfilePreferencesRequest{{}, privacy}));
}
}  // namespace Corvid
