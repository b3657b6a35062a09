// TabMissionsController: a tab with the missions that its asset's filter lets through. When the page is shown
// and something can be claimed, it leads to the tab for that.
#pragma once
#include "app/missions/TabMissionSO.h"
#include "app/missions/screen/BaseMissionsController.h"
#include "app/ui/widgets/tabs/ITabViewController.h"

namespace Corvid {
class TabMissionsView;

class TabMissionsController final : public BaseMissionsController, public ITabViewController {
 public:
  void TabSetUp(const std::shared_ptr<TabBaseAsset>& asset, int tabIndex, StateCallback changeState,
                ChangeTabCallback changeTab, DataCallback transferData) override;
  void OnSceneFocus() override;
  void ShowView() override { SetShown(true); }
  void HideView() override { SetShown(false); }

 private:
  void SetShown(bool shown);
  void OnMissionsReceived(const Missions& missions) override { Forget(TabMissionsReceived(missions)); }
  Task<> TabMissionsReceived(Missions missions);

  std::shared_ptr<TabBaseAsset> claimableMissionSO;
  Ref<TabMissionsView> view;
  Ref<SceneObject> tabRoot;  // all of the tab

  std::shared_ptr<TabMissionSO> myTabMissionSo;
  StateCallback changeState;
  ChangeTabCallback myChangeToTabType;
  int indexInTabBar = -1;
  bool isShown = false, seeksClaimable = false;
};
}  // namespace Corvid
