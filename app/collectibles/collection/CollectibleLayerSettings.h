// CollectibleLayerSettings: whether the cards of a collection carry their flags (copies, kind, state, need,
// boost). The choice is the device's, and outlasts a restart.
#pragma once
#include "app/Corvid.h"
#include "app/collectibles/cards/CollectibleCreationData.h"
#include "engine/base/Singleton.h"

namespace Corvid {
class CollectibleLayerSettings final : public Singleton<CollectibleLayerSettings> {
 public:
  using LayerTypes = std::vector<CollectibleLayerType>;

  static constexpr char LAYERS_ENABLED_KEY[] = "FlagsEnabled";
  // Both lists hold the overlays with which a card is chosen or removed, as those are never switched off.
  static const LayerTypes FlagsEnabledTypes, FlagsDisabledTypes;

  const LayerTypes& GetCollectibleLayerTypes();
  void SaveCollectibleLayerTypes(LayerTypes types);

  bool GetAllFlagsEnabled() { return GetCollectibleLayerTypes().size() > FlagsDisabledTypes.size(); }
  void SetAllFlagsEnabled(bool isEnabled);

 private:
  std::optional<LayerTypes> layerTypes;  // read when first asked for
};
}  // namespace Corvid
