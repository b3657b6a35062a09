/*
 * Ties the lower part of a mission's item to the panel that opens and closes it. InitExpansionView
 * sets the part up for a mission; after that the panel's events load the collectibles on opening
 * and clear them after closing.
 */
#include "app/missions/items/BaseMissionItemView.h"

#include "app/missions/items/MissionExpansionView.h"
#include "app/ui/enhanceables/EnhanceablePanel.h"
#include "engine/scene/ComponentTable.h"
#include "engine/scene/SceneObject.h"

namespace Corvid {
COMPONENT(BaseMissionItemView, FIELD(enhanceablePanel), FIELD(expansionFooter))

void BaseMissionItemView::OnCreated() {
  Listen(enhanceablePanel->OnMaximize, &BaseMissionItemView::OnMaximize);
  // Cleared only when closing is complete, so that the contents stay while the panel still moves.
  Listen(enhanceablePanel->OnMinimizeComplete, &BaseMissionItemView::OnMinimizeComplete);
}

void BaseMissionItemView::OnDisabled() {
  enhanceablePanel.Try(&EnhanceablePanel::Reset);
}

void BaseMissionItemView::InitExpansionView(const Ref<MissionExpansionView>& view, const Mission& mission,
                                            const std::string& collectiblesCacheTag) {
  GetObject()->StandFor(mission.GetInstanceId());
  expansionView = view;
  // Worked out before lastMissionId is overwritten, or each mission would seem to be the one shown
  // before.
  const bool staysOpen = !enhanceablePanel->IsMinimized() && lastMissionId == mission.GetInstanceId();
  lastMissionId = mission.GetInstanceId();
  expansionFooter.Show(expansionView->SetUp(mission, collectiblesCacheTag));
  // SetUp has replaced the records, and a panel that is already open raises no OnMaximize, so it
  // is filled from here.
  if (staysOpen) return expansionView->InitCollectiblePanel();
  enhanceablePanel->Reset();
  expansionView->ClearCollectiblePanel();
}

void BaseMissionItemView::OnMaximize() {
  expansionView.Try(&MissionExpansionView::InitCollectiblePanel);
}

void BaseMissionItemView::OnMinimizeComplete() {
  expansionView.Try(&MissionExpansionView::ClearCollectiblePanel);
}
}  // namespace Corvid
