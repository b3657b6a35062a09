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

  // Both change the current profile at once, and change it back when the server refuses. RelationChangedEvent
  // tells of either.
  Task<Reply<>> Follow(std::string profileId, bool follow);
  Task<Reply<>> SetIgnored(std::string profileId, bool ignore);

  // These answer none when the call failed, which is logged.
  Task<std::optional<SocialData>> FindUserSocialList(const std::string& profileId, bool following,
                                                     bool followers, bool ignored);
  Task<std::optional<ProfileList>> GetUserSocialList(SocialProfRequest request);
  Task<std::optional<CountedProfiles>> GetUserSocialListWithCount(SocialProfRequest request);
  // The list of ignored users can't be searched.
  Task<std::optional<CountedProfiles>> GetFilteredUserList(SocialProfileSearchRequest request);
};
}  // namespace Corvid
