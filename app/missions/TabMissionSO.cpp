/*
 * Lists the fields of a missions' tab for the record system, registers the asset type during
 * static initialisation, and resolves the tab's words.
 */
#include "app/missions/TabMissionSO.h"

#include "app/core/text/TermLookup.h"
#include "engine/base/records/FieldList.h"

namespace Corvid {
RECORD(TabMissionFilter, FIELD(isFUTE), FIELD(BothFUTEAndNormal), FIELD(missionStatus),
       FIELD(missionPeriodicity), FIELD(missionType))
RECORD(TabMissionDataObject, FIELD(title))
RECORD(TabMissionSO, FIELD(tabFilter), FIELD(tabDataObject), FIELD(titleText))
static const bool tabMissionSOIsKnown = TabBaseAsset::Register<TabMissionSO>();

std::string TabMissionDataObject::GetTitle() const {
  // Asked first, so that plain words come back unchanged.
  return TermLookup::HasTranslation(title) ? TermLookup::Get(title) : title;
}

std::optional<std::string> TabMissionSO::GetTiltleText() const {
  // Each value other than None leads to the same heading.
  if (titleText == TitleTextEnum::None) return std::nullopt;
  return TermLookup::Get("Missions/THESE_MISSIONS_WILL_EXPIRE_IN");
}
}  // namespace Corvid
