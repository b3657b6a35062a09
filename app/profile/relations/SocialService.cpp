/*
 * Sends the reads and writes of relations to the users service through the shared call helpers.
 * Reads pass the caller's request on and keep just the data of the reply, while writes wrap their
 * arguments in a small record and hand back the whole reply.
 */
#include "app/profile/relations/SocialService.h"

#include "app/net/Call.h"
#include "engine/base/records/FieldList.h"

namespace Corvid {
namespace {
struct SocialFollowRequest {
  std::string ProfileId;
  // The wished state itself, not a toggle, so one endpoint serves both following and unfollowing.
  bool follow = false;
};
struct SocialIgnoreRequest {
  std::string ProfileId;
  bool Ignore = false;
};
}  // namespace

RECORD(SocialFollowRequest, FIELD(ProfileId, "target_id"), FIELD(follow, "follow"))
RECORD(SocialIgnoreRequest, FIELD(ProfileId, "target_id"), FIELD(Ignore, "ignore"))

Task<std::optional<SocialData>> SocialService::FindProfileSocialData(SocialProfRequest request) {
  // The rest of the reply is dropped here, so callers see a failure as an empty optional.
  co_return (
      co_await CallPage<SocialData>(Asks(FETCH_SOCIAL_ENDPOINT), request, {}, "Problem finding Profile!"))
      .Data;
}

Task<std::optional<SocialData>> SocialService::SearchProfilesWithSocialData(
    SocialProfileSearchRequest request) {
  co_return (
      co_await CallPage<SocialData>(Asks(SEARCH_SOCIAL_ENDPOINT), request, {}, "Problem finding Profiles!"))
      .Data;
}

Task<Reply<>> SocialService::SetFollowing(std::string profileId, bool follow) {
  return Call(Sets(FOLLOW_SOCIAL_ENDPOINT, profileId), SocialFollowRequest{profileId, follow}, {},
              "Problem (un)following user!");
}

Task<Reply<>> SocialService::SetIgnored(std::string profileId, bool ignored) {
  return Call(Sets(IGNORE_SOCIAL_ENDPOINT, profileId), SocialIgnoreRequest{profileId, ignored}, {},
              "Problem (un)ignoring user!");
}
}  // namespace Corvid
