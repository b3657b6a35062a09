/*
 * Changes the current user's relations and turns the server's lists into profile models. A change
 * goes through ChangeRelation, which alters the local profile first, announces it, sends the call,
 * and puts the former relation back if the server didn't take it. The list methods wait for
 * SocialService and wrap the records that came; they answer none when the call brought no data.
 */
#include "app/profile/relations/SocialManager.h"

#include "app/core/events/GlobalEventDispatcher.h"
#include "app/core/log/AppLog.h"
#include "app/net/Call.h"
#include "app/profile/ProfileEvents.h"
#include "app/profile/ProfileManager.h"
#include "app/profile/ProfileService.h"
#include "app/profile/relations/SocialService.h"
#include "app/services/AnalyticsManager.h"

namespace Corvid {
using RelationChange = void (ProfileModel::*)(const std::string& profileId);

// Whether the server holds the user's relation to this collector as the app does.
static Task<bool> IsRelationHeld(std::shared_ptr<ProfileModel> own, std::string profileId) {
  // The app's profile already holds the new relation here, so the server's state is compared with
  // the wished one. Both flags must agree: Following true and Ignored false on the server, against
  // false and true in the app, gives false.
  std::optional<ProfileData> data =
      (co_await ProfileService::Instance()->FetchProfileWithSocial(own->GetId())).Data;
  // Without data nothing is proved, so the change isn't confirmed.
  if (!data) co_return false;
  const Relation held = ProfileModel(std::move(*data)).GetRelation(profileId),
                 shown = own->GetRelation(profileId);
  const bool isSame = held.Following == shown.Following && held.Ignored == shown.Ignored;
  co_return isSame;
}

// The whole former relation comes back on a refusal: a block has also ended the following.
static Task<Reply<>> ChangeRelation(std::string profileId, RelationChange change,
                                    std::function<Task<Reply<>>()> send) {
  // The coroutine holds this pointer to its end, so a refusal is undone on the same profile even
  // if another has become current meanwhile.
  const std::shared_ptr<ProfileModel> own = ProfileManager::GetCurrent();
  if (!own) co_return Reply<>();
  const Relation former = own->GetRelation(profileId);
  std::invoke(change, *own, profileId);
  // Listeners hear of the change before the server does. On a refusal they hear the same event
  // again, so they have to read the relation afresh each time.
  GlobalEventDispatcher::Dispatch(RelationChangedEvent{profileId});
  Reply<> reply = co_await send();
  // A failed reply doesn't prove that nothing changed. If the check finds the relation held as
  // wished, the change counts as a success.
  if (co_await WasDone(reply, [=] { return IsRelationHeld(own, profileId); }))
    reply.Code = GeneralResponseCode::SUCCESS;
  if (reply) co_return reply;
  own->SetRelation(profileId, former);
  GlobalEventDispatcher::Dispatch(RelationChangedEvent{profileId});
  co_return reply;
}

Task<Reply<>> SocialManager::Follow(std::string profileId, bool follow) {
  co_return co_await ChangeRelation(profileId, follow ? &ProfileModel::Follow : &ProfileModel::Unfollow, [=] {
    return SocialService::Instance()->SetFollowing(profileId, follow);
  });
}

Task<Reply<>> SocialManager::SetIgnored(std::string profileId, bool ignore) {
  // Tracked before the server answers, so a refused block is counted too.
  if (ignore) AnalyticsManager::TrackEvent(AnalyticsConstants::OPP_IGNORE);
  co_return co_await ChangeRelation(profileId,
                                    ignore ? &ProfileModel::AddIgnoredUser : &ProfileModel::RemoveIgnoredUser,
                                    [=] { return SocialService::Instance()->SetIgnored(profileId, ignore); });
}

// False when this map of profiles wasn't asked for, or didn't come.
static bool AppendModels(ProfileList& list, bool isAskedFor, const std::optional<ProfileMap>& records) {
  if (!isAskedFor || !records) return false;
  for (const auto& [id, record] : *records)
    if (record) list.push_back(std::make_shared<ProfileModel>(*record));
  // True also for an empty map, so its count still enters the total in GetUserSocialListWithCount.
  return true;
}

Task<std::optional<SocialData>> SocialManager::FindUserSocialList(const std::string& profileId,
                                                                  bool following, bool followers,
                                                                  bool ignored) {
  return SocialService::Instance()->FindProfileSocialData({profileId, following, followers, ignored, false});
}

Task<std::optional<ProfileList>> SocialManager::GetUserSocialList(SocialProfRequest request) {
  const std::optional<SocialData> social = co_await SocialService::Instance()->FindProfileSocialData(request);
  if (!social) co_return std::nullopt;
  ProfileList list;
  // Lists are joined without removing duplicates: a profile that follows the user and is followed
  // back appears twice.
  AppendModels(list, request.Followers, social->Followers);
  AppendModels(list, request.Following, social->Following);
  AppendModels(list, request.Ignored, social->Ignored);
  co_return list;
}

Task<std::optional<CountedProfiles>> SocialManager::GetUserSocialListWithCount(SocialProfRequest request) {
  const std::optional<SocialData> social = co_await SocialService::Instance()->FindProfileSocialData(request);
  if (!social) co_return std::nullopt;
  CountedProfiles page{.Total = 0};
  // The total adds up the server's counts, not the items at hand. With 10 records of 120 followed
  // and 10 of 45 followers, the page has 20 items and a Total of 165. A list that didn't come adds
  // nothing.
  if (AppendModels(page.Items, request.Following, social->Following)) *page.Total += social->FollowingCount;
  if (AppendModels(page.Items, request.Followers, social->Followers)) *page.Total += social->FollowersCount;
  if (AppendModels(page.Items, request.Ignored, social->Ignored)) *page.Total += social->TotalCount;
  co_return page;
}

Task<std::optional<CountedProfiles>> SocialManager::GetFilteredUserList(SocialProfileSearchRequest request) {
  if (request.Relationship == IGNORED) {
    AppLog::LogWarning("Searching for ignored users is not supported by server");
    co_return std::nullopt;
  }
  const std::optional<SocialData> social =
      co_await SocialService::Instance()->SearchProfilesWithSocialData(request);
  if (!social) co_return std::nullopt;
  // The total is the server's, and may differ from the number of items appended below.
  CountedProfiles page{.Total = social->TotalCount};
  AppendModels(page.Items, request.Relationship == FOLLOWING, social->Following);
  AppendModels(page.Items, request.Relationship == FOLLOWERS, social->Followers);
  co_return page;
}
}  // namespace Corvid
