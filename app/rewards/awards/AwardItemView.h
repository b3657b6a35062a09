// AwardItemView: an award's card: what it gives, how it stands with it, and the way to claim it.
#pragma once
#include "app/Corvid.h"
#include "app/rewards/awards/AwardModel.h"
#include "engine/scene/Component.h"

namespace Corvid {
class RedeemableItemPanel;
class TimerView;

class AwardItemView final : public Component {
 public:
  Engine::Event<> ExpandButtonClicked;

  // `count` tells how many awards are shown together, and is -1 where that isn't told.
  // With `trackClaimOrigin` whoever shows the card reports its claim.
  void Initialize(std::shared_ptr<AwardModel> award, Handler<void()> onClaimSuccess = {}, int count = -1,
                  bool trackClaimOrigin = false);
  const std::shared_ptr<AwardModel>& GetModel() const { return model; }

 private:
  void OnCreated() override;
  void OnDestroyed() override;
  void ShowState();
  void SetTimerText();
  Task<> OnClaimClicked();
  void OnExpandClicked();

  // All may be unset.
  Ref<Text> pluralizedAwardTitle, title, description;
  Ref<TimerView> timer;
  Ref<Text> timerText;
  std::vector<Ref<SceneObject>> timerObjects;
  Ref<RedeemableItemPanel> redeemableItemPanel;
  Ref<SceneObject> activeRoot, expiredRoot;
  std::vector<Ref<SceneObject>> claimObjects;
  Ref<Button> claimButton, expandButton;

  std::shared_ptr<AwardModel> model;
  Handler<void()> OnClaimSuccess;
  bool trackClaimOrigin = false;
};
}  // namespace Corvid
