// What lists of collectors are asked for with.
#pragma once
#include "app/net/Request.h"

namespace Corvid {
inline constexpr int DEFAULT_PROFILE_PAGE_COUNT = 75, DEFAULT_SOCIAL_PAGE_COUNT = 75;

struct ProfilesSocialFollowingRequest : PagedRequestOf<ProfilesSocialFollowingRequest> {
  std::vector<std::string> ProfileIdList;
};

// Searches collectors by name. The filters "id" and "following_only" narrow the search.
struct ProfileSearchRequest : PagedRequestOf<ProfileSearchRequest> {
  explicit ProfileSearchRequest(std::string keyword = {});

  std::string Keyword;
};

// Asks whom a profile follows, who follows it, or whom it ignores.
struct SocialProfRequest : PagedRequestOf<SocialProfRequest> {
  SocialProfRequest() = default;
  SocialProfRequest(std::string profileId, bool following, bool followers, bool ignored, bool onlineOnlySort);

  std::string ProfileId;
  bool Following = false, Followers = false, Ignored = false, OnlineOnlySort = false;
};

// Searches a name within one of those lists. The relationship is SocialManager::FOLLOWING or FOLLOWERS.
struct SocialProfileSearchRequest : PagedRequestOf<SocialProfileSearchRequest> {
  SocialProfileSearchRequest() = default;
  SocialProfileSearchRequest(std::string profileId, std::string relationship, std::string searchTerm,
                             bool onlineOnly);

  std::string ProfileId, Relationship, SearchTerm;
  bool OnlineOnly = false;
};
}  // namespace Corvid
