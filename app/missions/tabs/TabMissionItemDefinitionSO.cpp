/*
 * Registers the record's fields and matches missions against its filter.
 */
#include "app/missions/tabs/TabMissionItemDefinitionSO.h"

#include "engine/base/records/FieldList.h"

namespace Corvid {
RECORD(TabMissionItemDefinitionSO, FIELD(myFilter), FIELD(itemBaseView), FIELD(expansionView),
       FIELD(footerView), FIELD(backgroundTint), FIELD(outlineTint))

bool TabMissionItemDefinitionSO::IsFor(const Mission& mission) const {
  // A copy is changed, so that myFilter itself keeps its flag.
  TabMissionFilter filter = myFilter;
  filter.BothFUTEAndNormal = false;
  return mission.Passes(filter);
}
}  // namespace Corvid
