// RecentlyCollectedSpotlightItem: one card on the home screen.
#pragma once
#include "app/home/sections/RecentlyCollectedSpotlightController.h"
#include "app/home/sections/spotlight/FeatureSpotlightItem.h"

namespace Corvid {
class CollectibleController;

class RecentlyCollectedSpotlightItem final : public SpotlightItemOf<RecentlyCollectedSpotlightData> {
  void Fill() override;
  // The factory made the card, so it has to be given back when the tile goes.
  void OnDestroyed() override { Clear(); }
  void Clear();
  void OnTap() { GetData()->OnCollectible(); }

  Ref<SceneObject> parent;
  // The card now shown, or null. Clear is the one place that gives it up.
  Ref<CollectibleController> collectible;
};
}  // namespace Corvid
