/*
 * Fills a strip cell with a card's thumbnail and switches it between its unviewed and viewed
 * looks. Init prepares the content, SetViewed sets the look at once, and TurnOver adds the
 * animation.
 */
#include "app/rewards/celebration/reveal/CollectibleRedemptionSlot.h"

#include "app/collectibles/cards/CollectibleFactory.h"
#include "app/collectibles/fields/PropertyFieldEvaluatorGroup.h"
#include "app/collectibles/models/CollectibleModel.h"
#include "engine/motion/Animator.h"
#include "engine/scene/ComponentTable.h"
#include "engine/scene/SceneObject.h"
#include "engine/ui/controls/Button.h"

namespace Corvid {

COMPONENT(CollectibleRedemptionSlot, FIELD(unviewedRoot), FIELD(selectedRoot), FIELD(thumbnailAttach),
          FIELD(button), FIELD(collectibleEvaluator), FIELD(animator))

void CollectibleRedemptionSlot::OnCreated() {
  Listen(button->Clicked, &CollectibleRedemptionSlot::OnButtonClicked);
}

void CollectibleRedemptionSlot::Init(const std::shared_ptr<CollectibleModel>& model,
                                     Handler<void()> onClick) {
  // Releases the thumbnail of the card the cell held before, which the assignment below would
  // otherwise lose track of.
  Cleanup();
  OnClick = std::move(onClick);
  if (collectibleEvaluator) Forget(collectibleEvaluator->Evaluate(model));
  thumbnail = CollectibleFactory::Instance()->Create(model, {.CanInteract = false}, thumbnailAttach);
}

void CollectibleRedemptionSlot::SetViewed(bool viewed) {
  unviewedRoot.Show(!viewed);
  thumbnailAttach.Show(viewed);
  button.Show(viewed);
}

void CollectibleRedemptionSlot::TurnOver() {
  // The look is set first, so a cell without an animator still ends up viewed.
  SetViewed(true);
  if (animator) Forget(animator->Play("TurnOver"));
}

void CollectibleRedemptionSlot::Cleanup() {
  // The factory may be gone by now, so it is checked first. The exchange empties the field, so a
  // second Cleanup doesn't hand over the same thumbnail again.
  if (const Ref<CollectibleFactory> factory = CollectibleFactory::Instance())
    factory->Destroy(std::exchange(thumbnail, nullptr));
  collectibleEvaluator.Try(&EvaluatorGroup::Cleanup);
}
}  // namespace Corvid
