#include "app/profile/ProfileViewModel.h"

#include "app/core/log/AppLog.h"
#include "app/profile/ProfileManager.h"

namespace Corvid {
ProfileViewModel::ProfileViewModel() {
  if (const std::shared_ptr<ProfileModel> current = ProfileManager::GetCurrent()) CopyFrom(*current);
  Status = ProfileManager::STATUS_OFFLINE;
}

ProfileViewModel::ProfileViewModel(const std::shared_ptr<const ProfileModel>& profile) {
  if (profile)
    CopyFrom(*profile);
  else
    AppLog::LogError("Cannot initialize ProfileViewModel with null data!");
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
  AvatarId = profile.GetAvatarId();
  Status = profile.GetStatus();

  const std::shared_ptr<ProfileModel> current = ProfileManager::GetCurrent();
  if (!current || current->GetId() == Id) return;
  Following = current->GetFollowing().contains(Id);
  Ignored = current->GetIgnoredUsers().contains(Id);
}

std::string ProfileViewModel::GetUsername() const {
  return username.starts_with(User::GDPR_USERNAME_PREFIX) ? User::GDPR_USERNAME_DISPLAY : username;
}
}  // namespace Corvid
