// ProfileHeaderUpdatedEvent: tells the profile headers whom to show.
#pragma once
#include "app/profile/ProfileViewModel.h"

namespace Corvid {
struct ProfileHeaderUpdatedEvent {
  ProfileViewModel profileViewModel;
  bool shouldAnimate = false;  // balances and scores that have changed
};
}  // namespace Corvid
