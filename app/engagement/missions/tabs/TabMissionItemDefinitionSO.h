// TabMissionItemDefinitionSO: of which parts the item of some missions is made, and on what ground it lies.
#pragma once
#include "app/engagement/missions/TabMissionSO.h"
#include "app/engagement/missions/items/MissionExpansionView.h"
#include "app/engagement/missions/items/MissionSummaryView.h"
#include "app/engagement/missions/tabs/TabMissionFooterView.h"
#include "engine/base/math/Color.h"

namespace Corvid {
struct TabMissionItemDefinitionSO {
  TabMissionFilter myFilter;
  Ref<MissionSummaryView> itemBaseView;  // templates
  Ref<MissionExpansionView> expansionView;
  Ref<TabMissionFooterView> footerView;
  Color backgroundTint{1, 1, 1}, outlineTint{1, 1, 1, 0};

  // First steps are told apart from other missions even where the filter lets both through.
  bool IsFor(const Mission& mission) const;
};
}  // namespace Corvid
