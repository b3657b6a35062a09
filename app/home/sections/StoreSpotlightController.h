// StoreSpotlightController: a few products of the store that it shows off. Each purchase brings them anew.
#pragma once
#include "app/home/sections/spotlight/SpotlightSection.h"
#include "app/store/Store.h"
#include "app/store/views/StoreHandlers.h"

namespace Corvid {
struct StoreSpotlightData : FeatureSpotlightData {
  Corvid::Product Product;
  ProductHandler OnProduct;
};

class StoreSpotlightController final : public SpotlightSection {
 public:
  static constexpr int VisibleItemCount = 3, MaxItemCount = 6;

 private:
  void OnCreated() override;
  Task<std::optional<SpotlightRecords>> Fetch() override;
  void OnApplicationFocus(bool hasFocus);
  void ProductPurchased() { Refresh(); }
  void OnViewAll();
  void OnViewProduct(const Product& product);
};
}  // namespace Corvid
