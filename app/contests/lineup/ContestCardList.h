// The user's own cards that a contest's lineup takes, as a collection to browse. The picker shows those for
// one slot, a screen those for any.
#pragma once
#include "app/collectibles/collection/CollectionInitializationData.h"
#include "app/contests/ContestInfo.h"

namespace Corvid {
// Each property of a card has to fit one of the slots, though not always the same one.
JsonMap GetPermanentFiltersFor(const std::vector<IContestSlotInfo>& slots, std::optional<double> maxBoost);

CollectionInitializationData MakeContestCardList(JsonMap filters, CollectibleCreationData cards);
}  // namespace Corvid
