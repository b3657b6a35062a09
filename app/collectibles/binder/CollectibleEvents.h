// What the app is told when the user's cards change.
#pragma once
#include "app/Corvid.h"

namespace Corvid {
class CollectibleModel;

// Raised when a grant, a trade or a craft gave or took cards.
// Caches drop them, and open collections load again.
struct HoldingsChanged {
  std::vector<std::string> CardIds;  // empty when it may have been any card
};

struct CollectiblePropertyUpdatedModel {
  std::shared_ptr<CollectibleModel> collectible;
  bool newValue = false;
};

// Sent by the screen that changed a card's flag, once the server has accepted the change.
// Each flag has listeners of its own.
struct CollectiblePropertyUpdatedEvent {
  CollectiblePropertyUpdatedModel model;
};
struct CollectiblePropertyFavoriteUpdatedEvent : CollectiblePropertyUpdatedEvent {};
struct CollectiblePropertyLockedUpdatedEvent : CollectiblePropertyUpdatedEvent {};
struct CollectiblePropertyWishlistUpdatedEvent : CollectiblePropertyUpdatedEvent {};
struct CollectiblePropertyTradelistUpdatedEvent : CollectiblePropertyUpdatedEvent {};
struct CollectiblePropertyFlaggedUpdatedEvent : CollectiblePropertyUpdatedEvent {};
}  // namespace Corvid
