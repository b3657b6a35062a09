// TabMissionsView: the list of a tab of missions. Its items differ by the first definition that is for them.
#pragma once
#include "app/missions/screen/BaseMissionsView.h"
#include "app/missions/tabs/TabMissionItemView.h"

namespace Corvid {
class RecycleScrollView;
class ScrollCell;

class TabMissionsView final : public BaseMissionsView {
 public:
  void OnCreated() override;

 private:
  void PopulateMissions(const std::vector<Mission>& missions, const MissionSection& section) override;
  void OnCanAddCell(int index);
  void OnCellAdded(const Ref<ScrollCell>& cell, int index);
  const TabMissionItemView::Definition& DefinitionFilter(const Mission& mission) const;

  TabMissionItemView::Definition defaultMissionItemDefinition;
  std::vector<TabMissionItemView::Definition> missionItemDefinitions;  // tried in this order
  Ref<RecycleScrollView> myRecycleScrollView;

  std::vector<Mission> myMissions;
  MissionHandler passedViewCB, passedClaimCB;
  std::string passedCollectiblesCacheTag;
};
}  // namespace Corvid
