#include "app/profile/ProfileModel.h"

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
  data = std::move(newData);
}

void ProfileModel::UpdateSocialData(const SocialData& social) {
  if (social.Ignored) ignoredUsers = *social.Ignored;
  if (social.Followers) followers = *social.Followers;
  if (social.Following) following = *social.Following;
  followingCount = social.FollowingCount;
  followerCount = social.FollowersCount;
}

void ProfileModel::UpdatePreferences(std::optional<ProfilePreferencesDTO> dto) {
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
  const std::shared_ptr<ProfileModel> current = ProfileManager::GetCurrent();
  return current && current->GetId() == GetId();
}

void ProfileModel::CheckForGDPRRevoke() const {
  using Prefs = VenzoPlayerPrefs;
  if (!user.IsGDPR() || !IsLocalProfile()) return;
  Prefs::p_Name.SetValue(User::GDPR_USERNAME_DISPLAY);
  for (const auto* record :
       {&Prefs::p_BrantleToken, &Prefs::p_QevToken, &Prefs::p_LegacyToken, &Prefs::p_ProfileId,
        &Prefs::venzoUserId, &Prefs::p_BrantleProfileId, &Prefs::p_BrantleRefreshToken})
    record->SetValue(NewGuid());
}
}  // namespace Corvid
