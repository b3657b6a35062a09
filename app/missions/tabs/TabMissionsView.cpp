/*
 * Shows a tab's missions in a scrolling list that reuses its cells. PopulateMissions keeps the
 * missions and callbacks in members, because the list asks for cells later, through OnCanAddCell
 * and OnCellAdded. Each cell is then filled by the item view, with the definition that
 * DefinitionFilter finds.
 */
#include "app/missions/tabs/TabMissionsView.h"

#include <algorithm>

#include "app/ui/lists/scroll/RecycleScrollView.h"
#include "engine/scene/ComponentTable.h"

namespace Corvid {
COMPONENT(TabMissionsView, FIELD(defaultMissionItemDefinition), FIELD(missionItemDefinitions),
          FIELD(myRecycleScrollView), BASE(BaseMissionsView))

void TabMissionsView::OnCreated() {
  Listen(myRecycleScrollView->CanAddCell, &TabMissionsView::OnCanAddCell);
  Listen(myRecycleScrollView->CellAdded, &TabMissionsView::OnCellAdded);
}

void TabMissionsView::PopulateMissions(const std::vector<Mission>& missions, const MissionSection& section) {
  // Only ids and their order count, and they must be compared before myMissions is replaced. Ids
  // 3, 5, 8 again with new progress are the same and refill the visible rows; 3, 8 refreshes the
  // list.
  const bool areSame =
      std::ranges::equal(missions, myMissions, {}, &Mission::GetInstanceId, &Mission::GetInstanceId);
  myMissions = missions;
  passedViewCB = section.ViewCb;
  passedClaimCB = section.ClaimCb;
  passedCollectiblesCacheTag = section.CollectiblesCacheTag;
  if (!areSame) return myRecycleScrollView->Refresh();
  // The same missions stay in their rows, since a row that is taken out folds up.
  int index = myRecycleScrollView->GetVisibleItemIndices()->First;
  for (const Ref<RecycleScrollCell>& cell : myRecycleScrollView->GetVisibleCells())
    OnCellAdded(cell, index++);
}

void TabMissionsView::OnCanAddCell(int index) {
  // An index past the end adds nothing, which ends the list: with four missions, 0 to 3 get cells
  // and 4 gets none.
  if (index < int(myMissions.size())) myRecycleScrollView->AddCell(index);
}

void TabMissionsView::OnCellAdded(const Ref<ScrollCell>& cell, int index) {
  const Mission& mission = myMissions[size_t(index)];
  cell->Find<TabMissionItemView>()->Initialize(mission, passedCollectiblesCacheTag, passedViewCB,
                                               passedClaimCB, DefinitionFilter(mission));
}

const TabMissionItemView::Definition& TabMissionsView::DefinitionFilter(const Mission& mission) const {
  // The first match wins, so a narrow definition has to stand before a wider one that also fits.
  const auto found = std::ranges::find_if(missionItemDefinitions,
                                          [&](const auto& definition) { return definition->IsFor(mission); });
  return found == missionItemDefinitions.end() ? defaultMissionItemDefinition : *found;
}
}  // namespace Corvid
