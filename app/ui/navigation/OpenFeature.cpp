/*
 * Checks the feature first, so that neither the event nor the navigation happens for one that is
 * off.
 */
#include "app/ui/navigation/OpenFeature.h"

#include "app/core/config/FeatureStateSettings.h"
#include "app/services/AnalyticsManager.h"
#include "app/ui/navigation/Navigator.h"

namespace Corvid {
bool OpenFeature(std::string_view feature, const std::string& analyticsEvent,
                 const std::vector<std::string>& metadata, LayoutTemplateData screen,
                 NavigationOptions options) {
  if (!FeatureStateSettings::IsOn(feature)) return false;
  if (!analyticsEvent.empty()) AnalyticsManager::TrackEvent(analyticsEvent, metadata);
  Navigator::Open(std::move(screen), std::move(options));
  // True means that the feature is on: Navigator::Open gives no answer, even if it opened nothing.
  return true;
}
}  // namespace Corvid
