/*
 * Gives the requests for lists of collectors their field names and their page size. Each RECORD
 * pairs the struct's own members with names and adds those of PagedRequest through BASE, so a new
 * member needs an entry here as well.
 */
#include "app/profile/ProfileRequests.h"

#include "engine/base/records/FieldList.h"

namespace Corvid {
// Member and field names differ in places: both OnlineOnlySort and OnlineOnly go by
// "online_only_sort".
RECORD(ProfilesSocialFollowingRequest, FIELD(ProfileIdList, "ids"), BASE(PagedRequest))
RECORD(ProfileSearchRequest, FIELD(Keyword, "user_name"), BASE(PagedRequest))
RECORD(SocialProfRequest, FIELD(ProfileId, "id"), FIELD(Following, "following"),
       FIELD(Followers, "followers"), FIELD(Ignored, "ignored"), FIELD(OnlineOnlySort, "online_only_sort"),
       BASE(PagedRequest))
RECORD(SocialProfileSearchRequest, FIELD(ProfileId, "id"), FIELD(Relationship, "relationship"),
       FIELD(SearchTerm, "search_term"), FIELD(OnlineOnly, "online_only_sort"), BASE(PagedRequest))

ProfileSearchRequest::ProfileSearchRequest(std::string keyword) : Keyword(std::move(keyword)) {
  // PageCount is inherited, so it can't stand in the initializer list and is set once the base has
  // been built.
  PageCount = DEFAULT_PROFILE_PAGE_COUNT;
}

SocialProfRequest::SocialProfRequest(std::string profileId, bool following, bool followers, bool ignored,
                                     bool onlineOnlySort)
    : ProfileId(std::move(profileId)),
      Following(following),
      Followers(followers),
      Ignored(ignored),
      OnlineOnlySort(onlineOnlySort) {
  // Only this constructor sets the page size. A default-constructed request keeps what its base
  // gives it.
  PageCount = DEFAULT_SOCIAL_PAGE_COUNT;
}

SocialProfileSearchRequest::SocialProfileSearchRequest(std::string profileId, std::string relationship,
                                                       std::string searchTerm, bool onlineOnly)
    : ProfileId(std::move(profileId)),
      Relationship(std::move(relationship)),
      SearchTerm(std::move(searchTerm)),
      OnlineOnly(onlineOnly) {
  PageCount = DEFAULT_SOCIAL_PAGE_COUNT;
}
}  // namespace Corvid
