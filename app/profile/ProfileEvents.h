// What the whole app hears of profiles.
#pragma once
#include "app/profile/ProfileViewModel.h"

namespace Corvid {
// Tells the profile headers whom to show, or of somebody's balances and scores that have changed.
struct ProfileHeaderUpdatedEvent {
  // The latter concerns only who shows that profile already, or nobody yet.
  bool Concerns(const std::string& shownId) const {
    return !shouldAnimate || shownId.empty() || shownId == profileViewModel.Id;
  }

  ProfileViewModel profileViewModel;
  bool shouldAnimate = false;  // the latter
};

// The signed-in user's model was changed in place.
struct ProfileDataUpdatedEvent {};

// The signed-in user follows or ignores this collector, or no longer; also when that is taken back. Who shows
// the collector calls RefreshRelation of its view model.
struct RelationChangedEvent {
  std::string ProfileId;
};

// The signed-in user's online status was chosen, or taken back.
struct StatusPreferenceChangedEvent {};
}  // namespace Corvid
