#include "app/collectibles/sets/SetData.h"

#include "engine/base/records/FieldList.h"

namespace Corvid {
RECORD(SetLevelData, FIELD(id), FIELD(publish_status), FIELD(name), FIELD(modified_at), FIELD(created_at))

RECORD(WaveData, BASE(SetLevelData), FIELD(set_id))

RECORD(SetData, BASE(SetLevelData), FIELD(image), FIELD(year), FIELD(app), FIELD(waves),
       FIELD(Description, "description"))

RECORD(VariantData, BASE(SetLevelData), FIELD(wave_id), FIELD(card_ids), FIELD(total_collectibles),
       FIELD(owned_collectibles), FIELD(AwardsData, "set_award_definition"))

RECORD(VariantSummaryData, FIELD(SetId, "set_id"), FIELD(SetName, "set_name"), FIELD(SetImage, "set_image"),
       FIELD(WaveId, "wave_id"), FIELD(WaveName, "wave_name"), FIELD(VariantId, "variant_id"),
       FIELD(VariantName, "variant_name"), FIELD(MaxCardCount, "max_card_count"),
       FIELD(OwnedCount, "owned_collectibles"))
}  // namespace Corvid
