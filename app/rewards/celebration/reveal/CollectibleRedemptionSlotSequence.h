// CollectibleRedemptionSlotSequence: presents one large card. It gets ready out of sight; one run shows it
// and lasts until the user goes on, the next takes it away.
#pragma once
#include "app/Corvid.h"
#include "app/ui/sequences/SequenceAction.h"
#include "engine/base/math/Vector.h"

namespace Corvid {
class CollectibleController;
class CollectibleModel;
class LayeredScene;
class SequenceActionCelebrationFX;
class SequenceActionTrigger;

class CollectibleRedemptionSlotSequence final : public SequenceAction {
 public:
  static constexpr const char* IDLE_ANIMATION_TRIGGER = "RFX_Default_Idle";
  static constexpr Vector3 ATTACH_SHOW{0, 0, 0}, ATTACH_HIDE{0, -50, 0};

  // `shown` is called when the card's face is seen.
  void Init(const std::shared_ptr<CollectibleModel>& model, const Ref<LayeredScene>& scene,
            bool useDefaultCelebration, Handler<void()> shown);
  // Ends when the card's pictures have come, or aren't waited for any longer.
  Task<> AwaitLoading() const { return loading; }

  // These choose what the next run does.
  void SetToShow(bool withIdleAnimation);
  void SetToHide() { show = false; }
  bool IsShowing() const { return show; }
  void FlipCollectible(bool immediate);

  bool Iterate() override;
  void Cleanup() override;
  void OnCreated() override;

 protected:
  Task<bool> ExecuteInternal() override;
  void CancelInternal() override;

 private:
  Ref<SequenceAction> GetCurrentAction() const { return show ? showAction : hideAction; }
  Task<> Load(AnyTask card);
  void OnShown();
  void Deactivate();
  void RemoveCollectible();

  Ref<SceneObject> meshAttach;
  std::vector<Ref<SequenceActionCelebrationFX>> celebrationFxActions;
  Ref<SequenceActionTrigger> shownTrigger;  // within the show action
  Ref<SequenceAction> showAction, hideAction;
  Ref<Camera> raycastCamera;

  Ref<CollectibleController> collectibleMesh;
  Task<> loading;
  Handler<void()> onShow;
  bool show = true, playIdleAnimation = true, frontShowing = true;
};
}  // namespace Corvid
