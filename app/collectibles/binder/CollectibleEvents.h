// What the app is told when the user's cards change.
#pragma once
#include "app/Corvid.h"

namespace Corvid {
class CollectibleModel;

// A grant, a trade or a craft gave or took these cards. Caches drop them, open collections load again.
struct HoldingsChanged {
  std::vector<std::string> CardIds;  // none: it may have been any
};

struct CollectiblePropertyUpdatedModel {
  std::shared_ptr<CollectibleModel> collectible;
  bool newValue = false;
};

// Sent by the screen that changed a flag, once the server has taken it. Each flag has listeners of its own.
struct CollectiblePropertyUpdatedEvent {
  CollectiblePropertyUpdatedModel model;
};
struct CollectiblePropertyFavoriteUpdatedEvent : CollectiblePropertyUpdatedEvent {};
struct CollectiblePropertyLockedUpdatedEvent : CollectiblePropertyUpdatedEvent {};
struct CollectiblePropertyWishlistUpdatedEvent : CollectiblePropertyUpdatedEvent {};
struct CollectiblePropertyTradelistUpdatedEvent : CollectiblePropertyUpdatedEvent {};
struct CollectiblePropertyFlaggedUpdatedEvent : CollectiblePropertyUpdatedEvent {};
}  // namespace Corvid
