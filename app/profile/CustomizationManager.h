// CustomizationManager: the avatars that the running edition has.
#pragma once
#include <map>

#include "app/Corvid.h"
#include "engine/base/Singleton.h"

namespace Corvid {
struct AvatarCustomizationDefinition {
  std::string Id, Name, Image;
};

class CustomizationManager : public Singleton<CustomizationManager> {
 public:
  CustomizationManager();

  // An id that isn't known has them all fetched again, once. Unset when there is no such avatar.
  Task<std::optional<AvatarCustomizationDefinition>> FetchAvatarAsync(std::string id);

 private:
  Task<> FetchOptionsAsync();
  void ForgetOptions();

  std::map<std::string, AvatarCustomizationDefinition> avatars;
  Task<> fetching;
};
}  // namespace Corvid
