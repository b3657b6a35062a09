// ProfileCustomization: what one profile wears, and which avatars it has unlocked.
#pragma once
#include <set>

#include "app/Corvid.h"
#include "app/profile/customization/CustomizationData.h"

namespace Corvid {
class AvatarCustomizationDefinition;
class CustomizationOptions;
class UserTitleCustomizationDefinition;

class ProfileCustomization {
 public:
  explicit ProfileCustomization(CustomizationData data);

  const CustomizationData Data;
  const std::set<std::string> UnlockedAvatars;

  // Looks up the definition of the avatar. False when there is no such avatar.
  bool Init(const std::shared_ptr<CustomizationOptions>& options);

  const std::string& GetProfileId() const { return Data.ProfileId; }
  const std::string& GetAvatarId() const { return Data.AvatarId; }
  const std::shared_ptr<AvatarCustomizationDefinition>& GetAvatarDefinition() const {
    return avatarDefinition;
  }
  bool IsAvatarUnlocked(const std::string& id) const { return UnlockedAvatars.contains(id); }

  // A profile without a title has no definition, and an empty text.
  std::shared_ptr<UserTitleCustomizationDefinition> GetUserTitle1Definition() const;
  std::shared_ptr<UserTitleCustomizationDefinition> GetUserTitle2Definition() const;
  std::string GetUserTitle1() const;
  std::string GetUserTitle2() const;

 private:
  std::shared_ptr<AvatarCustomizationDefinition> avatarDefinition;
};

// Raised when the signed-in user has selected another avatar or title.
struct ProfileCustomizationUpdatedEvent {
  std::shared_ptr<ProfileCustomization> customization;
};
}  // namespace Corvid
