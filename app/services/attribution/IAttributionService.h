// IAttributionService: the outside service that learns what users do who came by a tracked link, and hands
// the app those links. It starts by itself. A platform puts its own in place of the local form.
#pragma once
#include "app/services/AnalyticsManager.h"
#include "engine/base/Singleton.h"

namespace Corvid {
class IAttributionService {
 public:
  virtual ~IAttributionService() = default;
  virtual void SetPurchaseAutoComplete(bool isOn) = 0;
  virtual void Event(const std::string& name, const AnalyticsValues& values) = 0;
  virtual void InAppPurchase(const PlatformProduct& product, const AnalyticsValues& values,
                             bool isRestored) = 0;

  Engine::Event<const std::string&> LinkResolved;  // "corvid://sets?id=set-1"
};

struct AttributionServices : Singleton<AttributionServices> {
  AttributionServices();

  std::shared_ptr<IAttributionService> Service;
};
}  // namespace Corvid
