/*
 * Supplies the local form of the attribution service, which only writes its calls to the journal.
 * It raises no LinkResolved by itself.
 */
#include "app/services/attribution/IAttributionService.h"

#include "app/services/ServiceJournal.h"
#include "app/services/purchase/IPurchaseService.h"

namespace Corvid {
namespace {
constexpr ServiceJournal ATTRIBUTION_JOURNAL("attribution");

// Links come to this service from LocalServices.
class LocalAttributionService final : public IAttributionService {
 public:
  void SetPurchaseAutoComplete(bool isOn) override {
    ATTRIBUTION_JOURNAL.Write("auto_complete", {{"on", isOn}});
  }
  void Event(const std::string& name, const AnalyticsValues& values) override {
    ATTRIBUTION_JOURNAL.Write("event", {{"name", name}, {"values", ServiceJournal::Of(values)}});
  }
  void InAppPurchase(const PlatformProduct& product, const AnalyticsValues& values,
                     bool isRestored) override {
    // Of the product only the id is written, next to the values and whether the purchase was
    // restored.
    ATTRIBUTION_JOURNAL.Write(
        "iap", {{"product", product.Id}, {"values", ServiceJournal::Of(values)}, {"restored", isRestored}});
  }
};
}  // namespace

// The local form is in place from construction on, so AttributionAnalyticsProvider can use Service
// without a test for null.
AttributionServices::AttributionServices() : Service(std::make_shared<LocalAttributionService>()) {}
}  // namespace Corvid
