/*
 * Answers questions about one profile from its customization data. The avatar is only an id there,
 * so Init must find its definition in the options before GetAvatarDefinition returns one; titles
 * carry their definitions in the data.
 */
#include "app/profile/customization/ProfileCustomization.h"

#include "app/profile/customization/CustomizationOptions.h"

namespace Corvid {

static std::shared_ptr<UserTitleCustomizationDefinition> FirstTitleOf(
    const std::vector<CustomizationDefinitionData>& titles) {
  return titles.empty() ? nullptr : std::make_shared<UserTitleCustomizationDefinition>(titles.front());
}

// Data has been moved into by the time the set is copied from it, because members are built in the
// order of their declaration. Keep Data declared first.
ProfileCustomization::ProfileCustomization(CustomizationData data)
    : Data(std::move(data)), UnlockedAvatars(Data.UnlockedAvatars.begin(), Data.UnlockedAvatars.end()) {}

bool ProfileCustomization::Init(const std::shared_ptr<CustomizationOptions>& options) {
  // Missing options also clear a definition found earlier.
  avatarDefinition = options ? options->Get<AvatarCustomizationDefinition>(Data.AvatarId) : nullptr;
  return avatarDefinition != nullptr;
}

std::shared_ptr<UserTitleCustomizationDefinition> ProfileCustomization::GetUserTitle1Definition() const {
  return FirstTitleOf(Data.UserTitle1Definition);
}

std::shared_ptr<UserTitleCustomizationDefinition> ProfileCustomization::GetUserTitle2Definition() const {
  return FirstTitleOf(Data.UserTitle2Definition);
}

std::string ProfileCustomization::GetUserTitle1() const {
  return Data.UserTitle1Definition.empty() ? "" : Data.UserTitle1Definition.front().Name;
}

std::string ProfileCustomization::GetUserTitle2() const {
  return Data.UserTitle2Definition.empty() ? "" : Data.UserTitle2Definition.front().Name;
}
}  // namespace Corvid
