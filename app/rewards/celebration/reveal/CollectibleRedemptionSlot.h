// CollectibleRedemptionSlot: one cell of the strip under the large card: a back until its card is revealed.
#pragma once
#include "app/Corvid.h"
#include "engine/scene/Component.h"

namespace Corvid {
class CollectibleController;
class CollectibleModel;
class EvaluatorGroup;

class CollectibleRedemptionSlot final : public Component {
 public:
  void Init(const std::shared_ptr<CollectibleModel>& model, Handler<void()> onClick);
  // Only a card that was viewed has a button: the others come in their order.
  void SetViewed(bool viewed);
  // Shows the card as viewed, by turning it over before the user's eyes.
  void TurnOver();
  void SetSelected(bool selected) { selectedRoot.Show(selected); }
  void Cleanup();

  void OnCreated() override;

 private:
  void OnButtonClicked() { OnClick(); }

  Ref<SceneObject> unviewedRoot, selectedRoot, thumbnailAttach;
  Ref<Button> button;
  Ref<EvaluatorGroup> collectibleEvaluator;  // may be unset
  Ref<Animator> animator;                    // may be unset

  Ref<CollectibleController> thumbnail;
  Handler<void()> OnClick;
};
}  // namespace Corvid
