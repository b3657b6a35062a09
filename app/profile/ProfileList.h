// What lists and searches of collectors answer.
#pragma once
#include "app/ui/lists/paged/CountedPage.h"

namespace Corvid {
class ProfileModel;

using ProfileList = std::vector<std::shared_ptr<ProfileModel>>;
using CountedProfiles = CountedPage<std::shared_ptr<ProfileModel>>;
}  // namespace Corvid
