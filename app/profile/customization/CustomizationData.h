// The wire records of avatars and titles: one that there is, and those that a profile has.
#pragma once
#include "app/Corvid.h"
#include "engine/base/OrderedMap.h"

namespace Corvid {
// Ids of definitions by their type ("avatar"), as rewards unlock them.
using CustomizationIds = OrderedMap<std::string, std::vector<std::string>>;

struct CustomizationDefinitionData {
  std::string Id, App, Name, CustomizationType, Status;
  std::string Acquisition, LockedVisibility;
  bool IsDefault = false;
  std::string Data;  // the JSON text of the record for its type
  std::string InternalTag, LastModifiedDate, CreatedAtDate;
};

struct CustomizationData {
  std::string Id, ProfileId;
  std::string AvatarId, UserTitle1, UserTitle2;
  std::vector<std::string> UnlockedAvatars, UnlockedUserTitle1, UnlockedUserTitle2;
  std::vector<CustomizationDefinitionData> UserTitle1Definition, UserTitle2Definition;  // the first counts
  std::string LastModifiedDate, CreatedAtDate;
};

// Tells of definitions that came with some other answer, such as the store's.
struct CustomizationDefinitionsUpdatedEvent {
  std::vector<CustomizationDefinitionData> Data;
};
}  // namespace Corvid
