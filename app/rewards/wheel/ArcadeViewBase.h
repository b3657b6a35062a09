// ArcadeViewBase: what every arcade shows: the prizes in their places, the wallet, the price, two countdowns,
// and the buttons. How it reveals a prize is its own.
#pragma once
#include "app/Corvid.h"
#include "app/ui/navigation/BackButtonManager.h"
#include "engine/base/math/Color.h"
#include "engine/base/text/DateTime.h"
#include "engine/scene/Component.h"

namespace Corvid {
class AttachPointItem;
class CollectibleModel;
class TimerView;

class ArcadeViewBase : public Component {
 public:
  Engine::Event<std::shared_ptr<CollectibleModel>> OnCollectibleTap;
  Engine::Event<> PlayArcadeEvent, EarnEnergyEvent, OutOfEnergyEvent;

  const std::vector<Ref<AttachPointItem>>& GetAllAttachPoints() const { return cardAttachPoints; }
  // Null, with a warning in the log, for a place that doesn't exist.
  Ref<AttachPointItem> GetAttachPoint(int index) const;
  int GetNumberOfPrizes() const { return int(cardAttachPoints.size()); }

  // While taps are blocked, the back key does nothing either, as long as the screen is seen.
  void ToggleInputBlocker(bool on);
  void SetCost(int tickets);
  void SetTicketCount(int current, int maximum, int earned);
  // Without a time the timer is hidden.
  void SetTicketTimer(std::optional<TimeSpan> left, Handler<void()> onEnd);
  void SetPrizeRefreshTimer(TimeSpan left, Handler<void()> onEnd);
  // Says in place of the price that all prizes are won.
  void SetEmpty(bool isEmpty);
  bool HasNoEnergySpinButton() const { return bool(outOfEnergyButton); }
  void ToggleSpinButtons(bool canPlay);
  void ToggleEarnEnergyVisibility(bool visible) { earnEnergyContainer.Show(visible); }
  void TriggerNoEnergyAnimation();

  // Each of these ends with its animation, or when that is cut short.
  virtual Task<> BeginArcadeAction() = 0;
  virtual Task<> BeginPrizeRefreshAnimation() = 0;
  virtual Task<> EndPrizeRefreshAnimation() = 0;
  virtual Task<> ShowEarnedEnergyCelebration() = 0;
  virtual Task<> HideEarnedEnergyCelebration() = 0;
  // Shows the won card large, until the celebration is over.
  virtual Task<> ShowSelectedCard(std::shared_ptr<CollectibleModel> card) = 0;
  virtual void HideSelectedCard() = 0;

 protected:
  void OnCreated() override;
  void OnDisabled() override;

 private:
  void UpdateBackKey();
  void RaisePlay() { PlayArcadeEvent.Raise(); }
  void RaiseEarnEnergy() { EarnEnergyEvent.Raise(); }
  void RaiseOutOfEnergy() { OutOfEnergyEvent.Raise(); }
  void RaiseCollectibleTap(const std::shared_ptr<CollectibleModel>& card) { OnCollectibleTap.Raise(card); }

  std::vector<Ref<AttachPointItem>> cardAttachPoints;  // in the order of the prizes
  Ref<Text> ticketCount;
  std::vector<Ref<Text>> arcadeCost;  // on each button that names it
  Ref<SceneObject> costRoot, emptyRoot;
  Ref<TimerView> ticketTimerView, refreshTimerView;
  Color earnedEnergyColor{1, 1, 1, 1};
  Ref<Animator> noTicketsAnimator;
  Ref<Button> useArcadeButton;
  Ref<Button> outOfEnergyButton, earnEnergyButton;  // these and the next may be unset
  Ref<SceneObject> earnEnergyContainer;
  Ref<SceneObject> inputBlocker;

  Ref<Canvas> canvas;
  bool isBlocked = false;
  std::optional<BackKeyOff> backKeyOff;
};
}  // namespace Corvid
