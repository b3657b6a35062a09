// ArcadeControllerBase: plays an arcade on its view: loads the prizes and the wallet, keeps the figures up to
// date, runs plays, and offers energy for a video. Each arcade reveals the prize that was won in its own way.
#pragma once
#include <map>

#include "app/Corvid.h"
#include "app/net/Owed.h"
#include "app/rewards/wheel/ArcadeData.h"
#include "app/rewards/wheel/PrizeModel.h"
#include "engine/base/Latest.h"
#include "engine/scene/Component.h"

namespace Corvid {
class ArcadeManager;
class ArcadeViewBase;
class AvatarCustomizationDefinition;
class CollectibleModel;
class LoadingScreenController;

class ArcadeControllerBase : public Component {
 public:
  static constexpr int EARNED_ENERGY_CAP = 1;  // who has earned this much isn't offered any more

  void Retry() { Begin(&ArcadeControllerBase::FindAvailable); }

 protected:
  void OnEnabled() override;
  void OnStarted() override { Retry(); }
  // Ends when the prize has been shown. The celebration follows.
  virtual Task<> OnStartAction(int prizeIndex) = 0;
  // Null unless the prize is a single card.
  std::shared_ptr<CollectibleModel> GetCardAt(int index) const;
  void RemoveFromArcade(int index);

  Ref<ArcadeViewBase> view;

 private:
  using Act = Task<> (ArcadeControllerBase::*)();

  // Begins an act once the one before has ended.
  void Begin(Act act);
  Task<> RunAfter(Task<> former, Act act);

  Task<> FindAvailable();
  Task<> Refresh();
  Task<> RefreshTickets();
  void ShowArcade();
  Task<bool> FindMissing();
  Task<> CreatePrizes();
  void ShowPrize(int index);
  void UpdateEnergyCount();
  void SetCost();
  void StartTicketTimer();
  void StartRefreshTimer();
  void OnRefreshTimerEnd();

  void HandlePlayArcadePressed();
  Task<> StartAction();
  Task<> RevealPrize(AnyTask beginning, ArcadePlayResponse play);

  void ToggleEarnEnergyBlock();
  void HandleEarnEnergyPressed();
  void HandleArcadeEnergyAcquired() { Begin(&ArcadeControllerBase::CelebrateEnergy); }
  Task<> CelebrateEnergy();
  void HandleSpinButtonNoEnergyPressed();

  void NavigateToCardDetailView(const std::shared_ptr<CollectibleModel>& card);
  void OnAvatarClicked(int index);

  Ref<LoadingScreenController> loadingScreen;
  Ref<SceneObject> content, failure;  // one of them shows
  Owed missing;                       // while the failure does

  PrizeModel prizeModel;
  std::map<int, std::shared_ptr<AvatarCustomizationDefinition>> avatarDefs;  // by the places of the prizes
  int hiddenTickets = 0;  // tickets that were won by the play that is being revealed
  Latest layout;
  Task<> running;  // the act that was begun last
};
}  // namespace Corvid
