// SocialActions: what the buttons about a collector do, wherever they stand. Each waits under the loading
// overlay, tells the user how it went, and ends also when its screen is gone. Guest gates are the caller's.
#pragma once
#include "app/profile/ProfileViewModel.h"
#include "engine/draw/pictures/Sprite.h"

namespace Corvid::SocialActions {
// Both change the relation to the opposite of what the view model says.
// Whoever shows the collector hears RelationChangedEvent.
Task<bool> ToggleFollowing(ProfileViewModel profile);
Task<bool> ToggleIgnored(ProfileViewModel profile);

// Fetches a profile with status and relations. Null when it didn't come.
Task<std::shared_ptr<ProfileModel>> FetchProfile(std::string profileId);
// Fetches the profile, and opens its page if it came.
Task<> OpenProfile(std::string profileId);

// Opens the menu of the signed-in user's online status, with an image for each entry. It waits for nothing:
// StatusPreferenceChangedEvent tells of the choice.
void ChooseOnlineStatus(std::vector<Sprite> images);
}  // namespace Corvid::SocialActions
