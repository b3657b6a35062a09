/*
 * Runs one tab of missions: TabSetUp stores the asset and the callbacks, and each set of missions
 * that arrives is then shown through the asset's filter. It has to come first, since without a
 * fitting asset both the refresh on focus and the display do nothing. Focus also sets
 * seeksClaimable, which the next display uses up to decide whether to change tabs.
 */
#include "app/missions/tabs/TabMissionsController.h"

#include "app/core/log/AppLog.h"
#include "app/missions/tabs/TabMissionsView.h"
#include "engine/base/TypeName.h"
#include "engine/scene/ComponentTable.h"
#include "engine/scene/SceneObject.h"

namespace Corvid {
COMPONENT(TabMissionsController, FIELD(claimableMissionSO), FIELD(view), FIELD(tabRoot),
          BASE(BaseMissionsController))

void TabMissionsController::TabSetUp(const std::shared_ptr<TabBaseAsset>& asset, int tabIndex,
                                     StateCallback stateCallback, ChangeTabCallback changeTab, DataCallback) {
  indexInTabBar = tabIndex;
  changeState = std::move(stateCallback);
  myChangeToTabType = std::move(changeTab);
  myTabMissionSo = std::dynamic_pointer_cast<TabMissionSO>(asset);
  if (!myTabMissionSo)
    AppLog::LogError("SO_DTO MisMatch !! Was expecting TabMissionSO_DTO, Received : " +
                     (asset ? TypeName(*asset) : std::string()));
}

void TabMissionsController::SetShown(bool shown) {
  isShown = shown;
  tabRoot.Show(shown);
}

void TabMissionsController::OnSceneFocus() {
  if (!isShown || !myTabMissionSo) return;
  seeksClaimable = true;
  Refresh();
}

// The missions are taken by value, because the caller's reference may be gone when this resumes
// after the co_await.
Task<> TabMissionsController::TabMissionsReceived(Missions missions) {
  if (!myTabMissionSo) co_return;
  const TabMissionFilter& filter = myTabMissionSo->GetFilter();
  const std::vector<Mission> shown = co_await MissionManager::Instance()->GetFilteredMissions(filter);
  view->Initialize({.Missions = shown,
                    .CollectiblesCacheTag = COLLECTIBLES_CACHE_TAG,
                    .Title = myTabMissionSo->GetTiltleText().value_or(""),
                    .TimeUntilExpiration = missions.GetTimeRemaining(filter.missionPeriodicity),
                    .ViewCb = {this, &TabMissionsController::OnViewMission},
                    .ClaimCb = {this, &TabMissionsController::OnClaimMission}});
  // Tells the tab bar whether this tab has missions, counted before the view drops those that
  // aren't open.
  changeState(indexInTabBar, !shown.empty(), std::nullopt);
  // The flag is cleared whether or not anything is claimable, so later refreshes, such as one
  // after a claim, don't move the user. All missions count here, not just this tab's.
  if (std::exchange(seeksClaimable, false) &&
      !missions.FilterByMissionStatus(MissionStatus::Claimable).empty())
    myChangeToTabType(claimableMissionSO);
}
}  // namespace Corvid
