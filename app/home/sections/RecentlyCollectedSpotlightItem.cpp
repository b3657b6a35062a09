/*
 * Puts one card under `parent`, made by the factory from the record's model, and passes its taps
 * on. Clear gives the card back before another is made.
 */
#include "app/home/sections/RecentlyCollectedSpotlightItem.h"

#include "app/collectibles/cards/CollectibleFactory.h"
#include "engine/scene/ComponentTable.h"

namespace Corvid {
COMPONENT(RecentlyCollectedSpotlightItem, FIELD(parent))

void RecentlyCollectedSpotlightItem::Fill() {
  const Ref<CollectibleFactory> factory = CollectibleFactory::Instance();
  if (!GetData()->CollectibleModel || !factory) return Clear();
  Clear();
  collectible =
      factory->Create(GetData()->CollectibleModel, CollectibleCreationData::DefaultTypeLayer(), parent);
  if (collectible) Listen(collectible->OnTap, &RecentlyCollectedSpotlightItem::OnTap);
}

void RecentlyCollectedSpotlightItem::Clear() {
  // The member is emptied first, so a second Clear finds no card to destroy.
  const Ref<CollectibleController> card = std::exchange(collectible, nullptr);
  if (const Ref<CollectibleFactory> factory = CollectibleFactory::Instance(); card && factory)
    factory->Destroy(card);
}
}  // namespace Corvid
