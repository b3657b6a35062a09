// EngagementAnalyticsProvider: hands the app's events to the engagement service. A purchase is an event like
// others.
#pragma once
#include "app/services/AnalyticsManager.h"
#include "app/services/engagement/IEngagementService.h"

namespace Corvid {
class EngagementAnalyticsProvider final : public IAnalyticsProvider {
 public:
  void TrackEvent(const std::string& name, const AnalyticsValues& values) override {
    EngagementServices::Instance()->Service->NamedEvent(name, values);
  }
  void TrackIap(const PlatformProduct&, const AnalyticsValues& values) override {
    TrackEvent(AnalyticsConstants::IAP_REVENUE, values);
  }
};
}  // namespace Corvid
