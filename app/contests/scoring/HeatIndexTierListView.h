// HeatIndexTierListView, HeatIndexTierView: the tiers of the heat index, and by how much each raises points.
#pragma once
#include "app/contests/HeatIndexManager.h"
#include "app/ui/lists/views/PooledView.h"

namespace Corvid {
class HeatIndexTierView final : public Component {
 public:
  using Component::Show;
  void Show(const HeatTiers& tiers);

 private:
  Ref<Text> tierDisplayText, tierBonusText;  // a line for each tier
};

// The list is hidden when there are no tiers.
class HeatIndexTierListView final : public LoadablePooledView<HeatIndexTierView> {
 public:
  using PooledView::Show;
  void Show(const HeatTiers& tiers);

 private:
  Ref<SceneObject> heatListRoot;
};
}  // namespace Corvid
