// TabMissionItemDefinitionSO: of which parts the item of some missions is made, and on what ground it lies.
#pragma once
#include "app/missions/TabMissionSO.h"
#include "app/missions/items/MissionExpansionView.h"
#include "app/missions/items/MissionSummaryView.h"
#include "app/missions/tabs/TabMissionFooterView.h"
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
