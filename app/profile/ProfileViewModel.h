// ProfileViewModel: a flat copy of a profile for screens. It doesn't follow later changes.
#pragma once
#include "app/Corvid.h"

namespace Corvid {
class ProfileModel;

class ProfileViewModel {
 public:
  // Copies the signed-in user, who is shown as offline. Empty while there is none.
  ProfileViewModel();
  // Without a profile the copy is empty, and an error is logged.
  explicit ProfileViewModel(const std::shared_ptr<const ProfileModel>& profile);
  // For a collector of whom another record tells.
  ProfileViewModel(std::string id, std::string username, int coins, int gems, double collectionScore,
                   float tradeScore, int tradeRatingCount, bool isFollowing, bool ignored,
                   std::string status);

  bool IsLocalUser() const;
  // Catches up with whom the signed-in user follows and ignores by now, and corrects the count of followers.
  void RefreshRelation();

  // Erased accounts have no name of their own.
  std::string GetUsername() const;
  void SetUsername(std::string value) { username = std::move(value); }

  std::string Id;
  int Coins = 0, Gems = 0;
  double CollectionScore = 0, TradeScore = 0;
  bool Following = false, Ignored = false;  // by the signed-in user
  int TradeRatingCount = 0, FollowingCount = 0, FollowerCount = 0, TotalCollectibleCount = 0;
  std::string AvatarId;  // only where a record names it; otherwise headers fetch what the profile wears
  std::string Status;

 private:
  void CopyFrom(const ProfileModel& profile);

  std::string username;
};
}  // namespace Corvid
