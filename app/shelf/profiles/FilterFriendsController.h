// FilterFriendsController: holds a list of collectors without the signed-in user, for a view to show by
// index. Ready for a short list of friends.
#pragma once
#include "app/Corvid.h"
#include "app/profile/ProfileList.h"
#include "engine/scene/Component.h"

namespace Corvid {
class FilterFriendsController final : public Component {
 public:
  // Takes the user out of the given list too, and answers how many collectors are left. Without a list the
  // former one stays.
  int BuildFriendsList(ProfileList* profiles);
  const std::shared_ptr<ProfileModel>& GetFanDataForIndex(int index) const {
    return friendsList.at(size_t(index));
  }

 private:
  ProfileList friendsList;
};
}  // namespace Corvid
