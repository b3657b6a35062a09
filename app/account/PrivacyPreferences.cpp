#include "app/account/PrivacyPreferences.h"

#include <fmt/format.h>

#include "engine/base/FieldList.h"

namespace Corvid {
RECORD(PrivacyPreferences, FIELD(DataTracking, "data_tracking"), FIELD(PersonalizedAds, "personalized_ads"),
       FIELD(Version, "version"))

std::string PrivacyPreferences::ToString() const {
  return fmt::format(" DataTracking={} PersonalizedAds={} Version={}", DataTracking ? "True" : "False",
                     PersonalizedAds ? "True" : "False", Version);
}
}  // namespace Corvid
