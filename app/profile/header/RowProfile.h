// RowProfile: a collector as the rows of a list show them, with the avatar that came in the record. Otherwise
// each row would fetch what its collector wears.
#pragma once
#include "app/profile/ProfileViewModel.h"

namespace Corvid {
ProfileViewModel RowProfile(const std::shared_ptr<const ProfileModel>& profile);
}  // namespace Corvid
