// What the whole app hears of profiles.
#pragma once
#include "app/profile/ProfileViewModel.h"

namespace Corvid {
// Tells the profile headers whom to show, or that somebody's balances and scores have changed.
struct ProfileHeaderUpdatedEvent {
  // A change of balances and scores concerns only headers that show this profile already, or nobody yet.
  bool Concerns(const std::string& shownId) const {
    return !shouldAnimate || shownId.empty() || shownId == profileViewModel.Id;
  }

  ProfileViewModel profileViewModel;
  bool shouldAnimate = false;  // balances and scores have changed
};

// Raised when the signed-in user's model was changed in place.
struct ProfileDataUpdatedEvent {};

// Raised when the signed-in user follows or ignores this collector, or no longer does, and also when that is
// taken back. Who shows the collector calls RefreshRelation of its view model.
struct RelationChangedEvent {
  std::string ProfileId;
};

// Raised when the signed-in user's online status was chosen, or taken back.
struct StatusPreferenceChangedEvent {};
}  // namespace Corvid
