// What a profile's page is opened with.
#pragma once
#include "app/Corvid.h"
#include "app/profile/ProfileViewModel.h"

namespace Corvid {
struct ProfileDetailInitializationData {
  ProfileViewModel profileViewModel;
};
}  // namespace Corvid
