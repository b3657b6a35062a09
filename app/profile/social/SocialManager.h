// SocialManager: whom the signed-in user follows and ignores, and anybody's lists of those. It shows nothing:
// what a button does is in SocialActions.
#pragma once
#include "app/net/ResponseInfo.h"
#include "app/profile/ProfileList.h"
#include "app/profile/ProfileModel.h"
#include "app/profile/ProfileRequests.h"
#include "engine/base/Singleton.h"

namespace Corvid {
class SocialManager : public Singleton<SocialManager> {
 public:
  static constexpr const char *FOLLOWERS = "followers", *FOLLOWING = "following", *IGNORED = "ignored";

  // The current profile changes at once, and changes back when the server refuses. RelationChangedEvent tells
  // of both.
  Task<Reply<>> Follow(std::string profileId, bool follow);
  Task<Reply<>> SetIgnored(std::string profileId, bool ignore);

  // None when the call failed, which is logged.
  Task<std::optional<SocialData>> FindUserSocialList(const std::string& profileId, bool following,
                                                     bool followers, bool ignored);
  Task<std::optional<ProfileList>> GetUserSocialList(SocialProfRequest request);
  Task<std::optional<CountedProfiles>> GetUserSocialListWithCount(SocialProfRequest request);
  // The ignored can't be searched.
  Task<std::optional<CountedProfiles>> GetFilteredUserList(SocialProfileSearchRequest request);
};
}  // namespace Corvid
