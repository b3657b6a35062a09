// ProfileModel: one user's profile. The signed-in user's is shared and updated in place, so that all who hold
// it see new balances at once.
#pragma once
#include "app/profile/User.h"

namespace Corvid {
// How one collector stands to another.
struct Relation {
  bool Following = false, Ignored = false;
};

class ProfileModel {
 public:
  explicit ProfileModel(ProfileData data) { Update(std::move(data)); }

  // Parts of the user and the social block that the record lacks stay as they were.
  void Update(ProfileData newData);
  void UpdateSocialData(const SocialData& social);
  void UpdatePreferences(std::optional<ProfilePreferencesDTO> dto);
  // Spoils the stored login if this is the signed-in user, and the account was erased.
  void CheckForGDPRRevoke() const;

  const ProfileData& GetData() const { return data; }
  const std::string& GetId() const { return data.Id; }
  bool IsLocalProfile() const;
  int GetCoins() const { return data.Coins; }
  int GetGems() const { return data.Gems; }
  double GetCollectionScore() const { return data.Info.CollectionValueTotal; }
  int GetTotalInstanceCollectibleCount() const { return data.Info.CollectibleInstanceCount; }
  const std::vector<std::string>& GetTags() const { return data.Info.ProfileTags; }
  const std::vector<std::string>& GetLockedCardIds() const { return data.LockedCardIds; }
  float GetTraderRating() const { return data.TraderRating; }
  int GetTraderRatingCount() const { return data.TraderRatingCount; }
  const std::string& GetFavoriteAffiliationId() const { return data.FavoriteAffiliationId; }
  const std::string& GetCreatedAt() const { return data.CreatedAtDate; }
  const std::string& GetStatus() const { return data.Status; }
  const std::string& GetStatusPreference() const { return data.StatusPreference; }
  // A profile that came without a preference keeps none.
  void SetStatusPreference(std::string value);
  std::string GetAvatarId() const { return data.CustomizationData ? data.CustomizationData->AvatarId : ""; }
  void SetCustomization(CustomizationData customization) {
    data.CustomizationData = std::move(customization);
  }

  const User& GetUser() const { return user; }
  const std::string& GetUserId() const { return user.GetId(); }
  std::string GetUsername() const { return user.GetUsername(); }
  LoginAuthType GetAuthType() const { return user.GetAuthType(); }
  bool IsGuest() const { return user.IsGuest(); }
  // Only accounts with a password have an address to confirm. All others count as verified.
  bool IsVerified() const { return GetAuthType() != LoginAuthType::Venzo || user.GetData().Verified; }
  bool IsRegisteredAndVerified() const { return !IsGuest() && IsVerified(); }
  const std::string& GetEmail() const { return user.GetData().Email; }
  std::optional<bool> GetEmailOptIn() const { return data.EmailOptIn; }
  bool IsEmailOn() const { return emailOn; }
  void SetEmailOn(bool value) { emailOn = value; }

  const ProfileMap& GetFollowing() const { return following; }
  const ProfileMap& GetFollowers() const { return followers; }
  const ProfileMap& GetIgnoredUsers() const { return ignoredUsers; }
  int GetFollowingCount() const { return followingCount; }
  int GetFollowerCount() const { return followerCount; }
  Relation GetRelation(const std::string& profileId) const;
  // These change this model alone: SocialManager tells the server.
  // Following somebody and ignoring them end each other.
  void SetRelation(const std::string& profileId, Relation relation);
  void Follow(const std::string& profileId) { SetRelation(profileId, {.Following = true}); }
  void Unfollow(const std::string& profileId);
  void AddIgnoredUser(const std::string& profileId) { SetRelation(profileId, {.Ignored = true}); }
  void RemoveIgnoredUser(const std::string& profileId) { ignoredUsers.erase(profileId); }

  bool HasPreferences() const;
  bool HasSetPrivacyPreferences() const { return GetPrivacyPreferences().has_value(); }
  std::optional<PrivacyPreferences> GetPrivacyPreferences() const;

 private:
  ProfileData data;
  User user;
  std::optional<ProfilePreferencesDTO> preferences;
  bool emailOn = false;
  ProfileMap following, followers, ignoredUsers;
  int followingCount = 0, followerCount = 0;
};
}  // namespace Corvid
