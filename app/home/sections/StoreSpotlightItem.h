// StoreSpotlightItem: one product on the home screen.
#pragma once
#include "app/home/sections/StoreSpotlightController.h"
#include "app/home/sections/spotlight/FeatureSpotlightItem.h"

namespace Corvid {
class StoreProductView;

class StoreSpotlightItem final : public SpotlightItemOf<StoreSpotlightData> {
  void Fill() override;

  Ref<StoreProductView> productView;
};
}  // namespace Corvid
