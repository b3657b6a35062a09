/*
 * Binds the binder's request and answer records to their field keys, so a renamed member keeps its
 * key as long as the string stays. CollibleIdQuery has no entry here.
 */
#include "app/collectibles/binder/CollectibleFindRequest.h"

#include "engine/base/records/FieldList.h"

namespace Corvid {
// Page, PageCount, Sorts and FilterFields are inherited, so BASE brings them in.
RECORD(CollectibleFindRequest, FIELD(Mode, "mode"), FIELD(Search, "search"), FIELD(ProfileId, "profile_id"),
       FIELD(CollectibleTypes, "collectible_types"), BASE(PagedRequest))

RECORD(CollectibleBinderData, FIELD(Collectibles, "collectible_definitions"),
       FIELD(TotalCount, "total_count"))

RECORD(CollectibleIndexRequestData, FIELD(mode), FIELD(search), FIELD(profileId, "profile_id"),
       FIELD(collectibleTypes, "collectible_types"), BASE(Request))

RECORD(CollectibleIndexResponseData, FIELD(index))

RECORD(CollectiblePreferenceRequestData, FIELD(CollectibleIdsAndStatus, "preferences"))

RECORD(CollectiblePreferenceData, FIELD(CountChanged, "count"), FIELD(TotalCount, "total_count"),
       FIELD(RemainingCount, "remaining_count"))
}  // namespace Corvid
