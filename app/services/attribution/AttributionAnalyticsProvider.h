// AttributionAnalyticsProvider: hands the app's events and purchases to the attribution service.
#pragma once
#include "app/services/attribution/IAttributionService.h"

namespace Corvid {
// Passes each call on to the service that AttributionServices holds at that moment, so one put in
// place later is used from then on. Setup turns automatic completion of purchases off, and
// purchases are reported as not restored.
class AttributionAnalyticsProvider final : public IAnalyticsProvider {
 public:
  void Setup() override { GetService().SetPurchaseAutoComplete(false); }
  void TrackEvent(const std::string& name, const AnalyticsValues& values) override {
    GetService().Event(name, values);
  }
  void TrackIap(const PlatformProduct& product, const AnalyticsValues& values) override {
    GetService().InAppPurchase(product, values, false);
  }

 private:
  static IAttributionService& GetService() { return *AttributionServices::Instance()->Service; }
};
}  // namespace Corvid
