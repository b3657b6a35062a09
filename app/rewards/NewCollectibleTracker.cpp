/*
 * Finds the cards that are new to the user by counting back from the number owned after a grant.
 */
#include "app/rewards/NewCollectibleTracker.h"

#include <algorithm>

#include "app/collectibles/models/CollectibleModel.h"

namespace Corvid {

void NewCollectibleTracker::Add(const std::vector<std::shared_ptr<CollectibleModel>>& collectibles) {
  // The first copy sets the count and each copy takes one off: two copies of a card now owned
  // twice leave 0, so it is new; owned three times, 1 is left and it isn't.
  for (const auto& card : collectibles)
    --collectibleCounts.try_emplace(card->GetId(), card->GetOwnedCount()).first.value();
  // Rebuilt from all counts, so a later Add marks again what ClearNew had taken off.
  newCollectibleIds.clear();
  for (const auto& [id, ownedBefore] : collectibleCounts)
    if (ownedBefore < 1) newCollectibleIds.push_back(id);
}

void NewCollectibleTracker::Clear() {
  collectibleCounts.clear();
  newCollectibleIds.clear();
}

bool NewCollectibleTracker::IsNew(const std::string& id) const {
  return std::ranges::count(newCollectibleIds, id) > 0;
}

bool NewCollectibleTracker::ClearNew(const std::string& id) {
  return std::erase(newCollectibleIds, id) > 0;
}
}  // namespace Corvid
