// PrivacyPreferences: what a user has agreed to, as the profile stores it.
#pragma once
#include "app/Corvid.h"

namespace Corvid {
struct PrivacyPreferences {
  bool DataTracking = false, PersonalizedAds = false;
  std::string Version;  // of the text that was agreed to

  std::string ToString() const;
};
}  // namespace Corvid
