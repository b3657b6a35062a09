// CollectibleCache: the cards that one screen has fetched by id. The signed-in user's stand under their bare
// ids, another's behind that profile's id.
#pragma once
#include "app/Corvid.h"
#include "app/core/storage/Cache.h"

namespace Corvid {
class CollectibleModel;

class CollectibleCache : public Cache<std::string, std::shared_ptr<CollectibleModel>> {
 public:
  CollectibleCache() : Cache(SECONDS_KEPT, CARDS_KEPT, CARDS_DROPPED_AT_ONCE) {}

 private:
  static constexpr unsigned SECONDS_KEPT = 600, CARDS_KEPT = 200, CARDS_DROPPED_AT_ONCE = 10;
};
}  // namespace Corvid
