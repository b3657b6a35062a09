/*
 * Fills the flat copy from a profile or from loose values, and keeps its relation fields in step
 * with the signed-in user. What is copied belongs to the profile shown, but Following and Ignored
 * are looked up in the current user's own model by the profile's id. That lookup serves both the
 * first copy and the later refresh, so both treat the own profile and a missing user alike.
 */
#include "app/profile/ProfileViewModel.h"

#include "app/core/log/AppLog.h"
#include "app/profile/ProfileManager.h"

namespace Corvid {
ProfileViewModel::ProfileViewModel() {
  if (const std::shared_ptr<ProfileModel> current = ProfileManager::GetCurrent()) CopyFrom(*current);
  // Must follow CopyFrom, which would overwrite it with the profile's own status. It is set even
  // when nobody is signed in.
  Status = ProfileManager::STATUS_OFFLINE;
}

ProfileViewModel::ProfileViewModel(const std::shared_ptr<const ProfileModel>& profile) {
  if (profile)
    CopyFrom(*profile);
  else
    AppLog::LogError("Cannot initialize ProfileViewModel with null data!");
}

// FollowingCount, FollowerCount and TotalCollectibleCount aren't among the values, so they stay 0,
// and AvatarId stays empty. In the initializers, std::move(username) moves the parameter, which
// hides the member of that name.
ProfileViewModel::ProfileViewModel(std::string id, std::string username, int coins, int gems,
                                   double collectionScore, float tradeScore, int tradeRatingCount,
                                   bool isFollowing, bool ignored, std::string status)
    : Id(std::move(id)),
      Coins(coins),
      Gems(gems),
      CollectionScore(collectionScore),
      TradeScore(tradeScore),
      Following(isFollowing),
      Ignored(ignored),
      TradeRatingCount(tradeRatingCount),
      Status(std::move(status)),
      username(std::move(username)) {}

// Nobody follows or ignores themselves, so the own id gets an empty relation, as does a call
// without a signed-in user.
static Relation OwnRelationTo(const std::string& profileId) {
  const std::shared_ptr<ProfileModel> current = ProfileManager::GetCurrent();
  return current && current->GetId() != profileId ? current->GetRelation(profileId) : Relation();
}

void ProfileViewModel::CopyFrom(const ProfileModel& profile) {
  Id = profile.GetId();
  username = profile.GetUsername();
  Coins = profile.GetCoins();
  Gems = profile.GetGems();
  CollectionScore = profile.GetCollectionScore();
  TradeScore = profile.GetTraderRating();
  TradeRatingCount = profile.GetTraderRatingCount();
  FollowingCount = profile.GetFollowingCount();
  FollowerCount = profile.GetFollowerCount();
  TotalCollectibleCount = profile.GetTotalInstanceCollectibleCount();
  Status = profile.GetStatus();
  // Needs Id, which is set above.
  const Relation relation = OwnRelationTo(Id);
  Following = relation.Following;
  Ignored = relation.Ignored;
}

// Users are told apart by id, since all guests show the same name.
bool ProfileViewModel::IsLocalUser() const {
  // An empty copy is never the local user, even if the current id were empty too.
  return !Id.empty() && Id == ProfileManager::GetCurrentId();
}

void ProfileViewModel::RefreshRelation() {
  const Relation relation = OwnRelationTo(Id);
  // The bools count as 0 or 1. With 10 followers, a new follow gives 10 + 1 - 0 = 11, and a second
  // call gives 11 + 1 - 1 = 11. The old Following is needed here, so it is overwritten only
  // afterwards.
  FollowerCount = std::max(0, FollowerCount + relation.Following - Following);
  Following = relation.Following;
  Ignored = relation.Ignored;
}

std::string ProfileViewModel::GetUsername() const {
  // The copy has no account type to ask, so an erased account is known by the prefix of its name.
  return username.starts_with(User::GDPR_USERNAME_PREFIX) ? User::GDPR_USERNAME_DISPLAY : username;
}
}  // namespace Corvid
