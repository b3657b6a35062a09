/*
 * Binds the fields of the two trophy records to their wire keys; an earned trophy carries its
 * whole definition nested under trophy_definition.
 */
#include "app/rewards/trophies/TrophyData.h"

#include "engine/base/records/FieldList.h"

namespace Corvid {
RECORD(TrophyDefinition, FIELD(CreatedAt, "created_at"), FIELD(Id, "id"), FIELD(DisplayName, "display_name"),
       FIELD(Image, "image"))
RECORD(TrophyInstanceData, FIELD(ProfileId, "profile_id"), FIELD(Id, "id"), FIELD(CreatedAt, "created_at"),
       FIELD(TrophyDefinition, "trophy_definition"))
}  // namespace Corvid
