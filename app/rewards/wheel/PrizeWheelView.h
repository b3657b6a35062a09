// PrizeWheelView: the wheel, with its places around a hub.
#pragma once
#include "app/rewards/wheel/ArcadeViewBase.h"

namespace Engine {
class SoundClip;
}

namespace Corvid {
class PrizeWheelView final : public ArcadeViewBase {
 public:
  // Raised between the two halves of a refresh, so that prizes can be swapped unseen.
  Engine::Event<> ReadyToChangePrizesEvent;  // the old prizes are out of sight

  Task<> BeginArcadeAction() override;
  Task<> BeginPrizeRefreshAnimation() override { return Play("BeginRefresh"); }
  Task<> EndPrizeRefreshAnimation() override { return Play("EndRefresh"); }
  Task<> ShowEarnedEnergyCelebration() override;
  Task<> HideEarnedEnergyCelebration() override;
  Task<> ShowSelectedCard(std::shared_ptr<CollectibleModel> card) override;
  void HideSelectedCard() override;
  Task<> EndSpin() { return Play("EndSpin"); }

 private:
  void OnEnabled() override;
  // Registered with METHOD in the component table, so a new name has to be changed there too.
  void BeginPrizeRefreshComplete() { ReadyToChangePrizesEvent.Raise(); }
  Task<> Play(std::string state);

  // Kept apart so that they can play at once: the wheel's EndSpin may still run while the won card
  // is shown.
  Ref<Animator> animController, selectCardAnimController, energyAnimController;
  Ref<AttachPointItem> selectCardAttachPoint;
  Ref<SceneObject> energyCelebrationObject;
  std::shared_ptr<SoundClip> spinAudioClip;
};
}  // namespace Corvid
