/*
 * Filters the caller's list in place and keeps a copy, so that later lookups by index don't change
 * with the caller's list.
 */
#include "app/shelf/profiles/FilterFriendsController.h"

#include "app/profile/ProfileModel.h"
#include "engine/scene/ComponentTable.h"

namespace Corvid {
COMPONENT(FilterFriendsController)

int FilterFriendsController::BuildFriendsList(ProfileList* profiles) {
  if (profiles) {
    std::erase_if(*profiles, [](const auto& profile) { return profile->IsLocalProfile(); });
    friendsList = *profiles;
  }
  return int(friendsList.size());
}
}  // namespace Corvid
