// The user's own cards that a contest's lineup takes, as a collection to browse. The picker shows those for
// one slot, a screen those for any.
#pragma once
#include "app/collectibles/browser/CollectionInitializationData.h"
#include "app/contests/ContestInfo.h"

namespace Corvid {
// What at least one of the slots takes.
JsonMap GetPermanentFiltersFor(const std::vector<IContestSlotInfo>& slots, std::optional<double> maxBoost);

CollectionInitializationData MakeContestCardList(JsonMap filters, CollectibleCreationData cards);
}  // namespace Corvid
