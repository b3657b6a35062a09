/*
 * Merges server records into one profile and keeps the relation lists and counts beside them. The
 * getters read balances from the newest record, while user details and lists may date from an
 * older one. Relation changes made here go through SetListed, so that followingCount moves with
 * the map.
 */
#include "app/profile/ProfileModel.h"

#include "app/core/log/AppLog.h"
#include "app/core/storage/VenzoPlayerPrefs.h"
#include "app/profile/ProfileManager.h"
#include "engine/base/Crypto.h"

namespace Corvid {
void ProfileModel::Update(ProfileData newData) {
  if (newData.User) {
    user = User(*newData.User);
    emailOn = newData.User->EmailOn;
  }
  if (newData.SocialData) UpdateSocialData(*newData.SocialData);
  // Has to come last, since the move empties the blocks read above.
  data = std::move(newData);
}

void ProfileModel::UpdateSocialData(const SocialData& social) {
  if (social.Ignored) ignoredUsers = *social.Ignored;
  if (social.Followers) followers = *social.Followers;
  if (social.Following) following = *social.Following;
  // The counts are taken even when the lists are absent, so they need not match the sizes of the
  // maps.
  followingCount = social.FollowingCount;
  followerCount = social.FollowersCount;
}

void ProfileModel::SetStatusPreference(std::string value) {
  if (!data.StatusPreference.empty()) data.StatusPreference = std::move(value);
}

Relation ProfileModel::GetRelation(const std::string& profileId) const {
  return {following.contains(profileId), ignoredUsers.contains(profileId)};
}

// Answers by how many the map has grown.
static int SetListed(ProfileMap& map, const std::string& profileId, bool isListed) {
  // Gives 1 for a new entry, -1 for a removed one and 0 when nothing changed. Following one
  // profile twice from a count of 5 gives 6, then 6 again.
  return isListed ? int(map.try_emplace(profileId).second) : -int(map.erase(profileId));
}

void ProfileModel::SetRelation(const std::string& profileId, Relation relation) {
  followingCount += SetListed(following, profileId, relation.Following);
  SetListed(ignoredUsers, profileId, relation.Ignored);
}

void ProfileModel::Unfollow(const std::string& profileId) {
  if (!following.contains(profileId)) return AppLog::LogError("UNFOLLOWING A USER NOT IN FOLLOWING LIST");
  followingCount += SetListed(following, profileId, false);
}

void ProfileModel::UpdatePreferences(std::optional<ProfilePreferencesDTO> dto) {
  // An empty answer clears the preferences, and ones held for another profile id are replaced
  // whole. Otherwise an answer without a privacy block leaves the former one standing.
  if (!dto || !HasPreferences())
    preferences = std::move(dto);
  else if (dto->PrivacyPreferences)
    preferences->PrivacyPreferences = std::move(dto->PrivacyPreferences);
}

bool ProfileModel::HasPreferences() const {
  return preferences && !data.Id.empty() && preferences->ProfileId == data.Id;
}

std::optional<PrivacyPreferences> ProfileModel::GetPrivacyPreferences() const {
  return preferences ? preferences->PrivacyPreferences : std::nullopt;
}

bool ProfileModel::IsLocalProfile() const {
  // Compares ids, not pointers, so a separately fetched copy of the user's own profile counts too.
  const std::shared_ptr<ProfileModel> current = ProfileManager::GetCurrent();
  return current && current->GetId() == GetId();
}

void ProfileModel::CheckForGDPRRevoke() const {
  using Prefs = VenzoPlayerPrefs;
  // Without the second check, looking at another collector whose account was erased would
  // overwrite this user's own login.
  if (!user.IsGDPR() || !IsLocalProfile()) return;
  Prefs::p_Name.SetValue(User::GDPR_USERNAME_DISPLAY);
  for (const auto* record :
       {&Prefs::p_BrantleToken, &Prefs::p_QevToken, &Prefs::p_LegacyToken, &Prefs::p_ProfileId,
        &Prefs::venzoUserId, &Prefs::p_BrantleProfileId, &Prefs::p_BrantleRefreshToken})
    record->SetValue(NewGuid());
}
}  // namespace Corvid
