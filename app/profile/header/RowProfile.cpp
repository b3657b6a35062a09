/*
 * Copies the avatar id from the record into the view model, unless the record is null.
 */
#include "app/profile/header/RowProfile.h"

#include "app/profile/ProfileModel.h"

namespace Corvid {
ProfileViewModel RowProfile(const std::shared_ptr<const ProfileModel>& profile) {
  ProfileViewModel shown(profile);
  if (profile) shown.AvatarId = profile->GetAvatarId();
  return shown;
}
}  // namespace Corvid
