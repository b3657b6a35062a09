// BaseMissionsController: what both screens of missions have in common: they fetch when they are shown,
// pulled down or something was claimed, and show whatever the manager hands out.
#pragma once
#include "app/missions/MissionManager.h"
#include "engine/scene/Component.h"

namespace Corvid {
class LoadingScreenController;
class PullRefreshPanel;

class BaseMissionsController : public Component {
 public:
  void Refresh();

  void OnEnabled() override;
  void OnDestroyed() override;

 protected:
  virtual void OnMissionsReceived(const Missions& missions) = 0;

  void OnViewMission(const Mission& mission);
  void OnClaimMission(const Mission& mission) { Forget(ClaimAsync(mission)); }
  static std::string DeterminePeriodicityString(MissionPeriodicity periodicity);
  static constexpr const char* COLLECTIBLES_CACHE_TAG = "MissionsController";

 private:
  Task<> RefreshAsync();
  Task<> ClaimAsync(Mission mission);
  void ShowLoading();
  void Receive(const Missions& missions);

  Ref<LoadingScreenController> loadingScreen;
  Ref<PullRefreshPanel> refreshPanel;
  Ref<SceneObject> failure;

  bool hasMissions = false;
};
}  // namespace Corvid
