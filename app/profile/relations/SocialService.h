// SocialService: the client of the users service's relations. It keeps nothing, and logs what fails.
#pragma once
#include "app/net/ResponseInfo.h"
#include "app/net/Service.h"
#include "app/profile/ProfileData.h"
#include "app/profile/ProfileRequests.h"

namespace Corvid {
// Offers two reads of relations, which answer data or none, and two writes, which answer the full
// reply so that the caller can tell a refusal and undo its own change. SocialManager goes through
// the shared instance; the local profile is not touched here.
class SocialService : public Service<SocialService> {
 public:
  static constexpr const char* FETCH_SOCIAL_ENDPOINT = "users://social/get_social";
  static constexpr const char* SEARCH_SOCIAL_ENDPOINT = "users://social/search";
  static constexpr const char* FOLLOW_SOCIAL_ENDPOINT = "users://social/follow";
  static constexpr const char* IGNORE_SOCIAL_ENDPOINT = "users://social/ignore";

  Task<std::optional<SocialData>> FindProfileSocialData(SocialProfRequest request);
  Task<std::optional<SocialData>> SearchProfilesWithSocialData(SocialProfileSearchRequest request);
  Task<Reply<>> SetFollowing(std::string profileId, bool follow);
  Task<Reply<>> SetIgnored(std::string profileId, bool ignored);
};
}  // namespace Corvid
