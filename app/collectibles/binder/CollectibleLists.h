// Cards as the store hands them out.
#pragma once
#include "app/Corvid.h"
#include "engine/base/OrderedMap.h"

namespace Corvid {
class CollectibleModel;

using CollectibleModels = std::vector<std::shared_ptr<CollectibleModel>>;
using CollectiblesById = OrderedMap<std::string, std::shared_ptr<CollectibleModel>>;

// One page of cards, and how many there are on all pages.
template <class Cards>
struct CountedCollectibles {
  Cards Collectibles;
  int TotalCount = 0;
};
}  // namespace Corvid
