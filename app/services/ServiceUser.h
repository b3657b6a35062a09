// The name under which outside services know the user.
#pragma once
#include "app/core/storage/VenzoPlayerPrefs.h"

namespace Corvid {
inline std::string GetFanNameForServices() {
  const std::string name = VenzoPlayerPrefs::p_Name.GetValue();
  return name.empty() ? VenzoPlayerPrefs::NO_ACTIVE_FAN_NAME : name;
}
}  // namespace Corvid
