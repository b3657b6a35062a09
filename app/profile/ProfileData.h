// ProfileData: the wire record of one profile, and the blocks in it. A user has a profile in each edition.
#pragma once
#include "app/Corvid.h"
#include "app/account/PrivacyPreferences.h"
#include "app/profile/customization/CustomizationData.h"
#include "engine/base/OrderedMap.h"

namespace Corvid {
struct ProfileData;
// Profiles by their ids. Entries that the app added itself have no record.
using ProfileMap = OrderedMap<std::string, std::shared_ptr<ProfileData>>;

// The account behind a profile.
struct UserData {
  std::string UserId, Username, AuthType, Email;
  bool EmailOn = false, Verified = false;
};

struct ProfileInfo {
  double CollectionValueTotal = 0;
  int CollectibleInstanceCount = 0;
  std::vector<std::string> ProfileTags;
};

struct SocialData {
  std::string Id;
  int FollowersCount = 0, FollowingCount = 0;
  std::optional<ProfileMap> Following, Ignored, Followers;
  int TotalCount = 0;
};

struct ProfileData {
  std::string Id, CreatedAtDate;
  int Coins = 0, Gems = 0;
  std::optional<UserData> User;
  std::string FavoriteAffiliationId;
  std::vector<std::string> LockedCardIds, FriendNames;
  float TraderRating = 0;
  int TraderRatingCount = 0;
  std::optional<bool> EmailOptIn;
  ProfileInfo Info;
  std::optional<Corvid::CustomizationData> CustomizationData;
  std::optional<Corvid::SocialData> SocialData;  // only where it was asked for
  std::string Status, StatusPreference;
};

struct ProfilePreferencesDTO {
  std::string ProfileId;
  std::optional<Corvid::PrivacyPreferences> PrivacyPreferences;
};
}  // namespace Corvid
