/*
 * Binds the fields to their names in stored data, which must stay as they are for saved choices to
 * be read again, and formats them as text.
 */
#include "app/account/PrivacyPreferences.h"

#include <fmt/format.h>

#include "engine/base/records/FieldList.h"

namespace Corvid {
RECORD(PrivacyPreferences, FIELD(DataTracking, "data_tracking"), FIELD(PersonalizedAds, "personalized_ads"),
       FIELD(Version, "version"))

std::string PrivacyPreferences::ToString() const {
  return fmt::format(" DataTracking={} PersonalizedAds={} Version={}", DataTracking ? "True" : "False",
                     PersonalizedAds ? "True" : "False", Version);
}
}  // namespace Corvid
