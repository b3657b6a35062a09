/*
 * Hands out overlays from a pool, with one template for each layer type. A layer from
 * GetOrCreateLayer still needs its Init, and DestroyLayer cleans it up before it is pooled.
 * OnCreated sets up the pool and has to run before either.
 */
#include "app/collectibles/cards/overlays/CollectibleLayerFactory.h"

#include "engine/scene/ComponentTable.h"

namespace Corvid {

COMPONENT(CollectibleLayerFactory, FIELD(objectPoolRoot), FIELD(countLayerTemplate), FIELD(typeLayerTemplate),
          FIELD(statusLayerTemplate), FIELD(needItTemplate), FIELD(boostLayerTemplate),
          FIELD(selectionLayerTemplate), FIELD(removeLayerTemplate))

void CollectibleLayerFactory::OnCreated() {
  objectPool = PooledFactory<CollectibleLayer>(objectPoolRoot ? objectPoolRoot : GetObject());
}

Ref<CollectibleLayer> CollectibleLayerFactory::GetOrCreateLayer(CollectibleLayerType type,
                                                                const Ref<SceneObject>& parent) {
  // The templates stand in the order of CollectibleLayerType.
  const Ref<CollectibleLayer> layerTemplates[] = {
      countLayerTemplate, typeLayerTemplate,      statusLayerTemplate, needItTemplate,
      boostLayerTemplate, selectionLayerTemplate, removeLayerTemplate};
  // The number of the type is the index, so a new type needs its template at the matching
  // position.
  return objectPool.Acquire(layerTemplates[int(type)], parent);
}

void CollectibleLayerFactory::DestroyLayer(const Ref<CollectibleLayer>& layer) {
  if (!layer) return;
  // This brings the widgets home from the card's panel; without it the layer would be pooled
  // without them.
  layer->Cleanup();
  objectPool.Release(layer);
}
}  // namespace Corvid
