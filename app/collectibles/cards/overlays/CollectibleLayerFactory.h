// CollectibleLayerFactory: makes the overlays of cards, and uses them again.
#pragma once
#include "app/Corvid.h"
#include "app/collectibles/cards/CollectibleCreationData.h"
#include "app/collectibles/cards/overlays/CollectibleLayer.h"
#include "app/ui/pools/PooledFactory.h"

namespace Corvid {
class CollectibleLayerFactory final : public SceneSingleton<CollectibleLayerFactory> {
 public:
  Ref<CollectibleLayer> GetOrCreateLayer(CollectibleLayerType type, const Ref<SceneObject>& parent);
  // Null is ignored. The caller must let go of the layer afterwards, as another card may get it
  // next.
  void DestroyLayer(const Ref<CollectibleLayer>& layer);

  void OnCreated() override;

 private:
  // May be null, in which case the pool works below the factory's own object.
  Ref<SceneObject> objectPoolRoot;
  // needItTemplate is the one for CollectibleLayerType::Need.
  Ref<CollectibleLayer> countLayerTemplate, typeLayerTemplate, statusLayerTemplate, needItTemplate,
      boostLayerTemplate, selectionLayerTemplate, removeLayerTemplate;
  PooledFactory<CollectibleLayer> objectPool;
};
}  // namespace Corvid
