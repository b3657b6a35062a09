/*
 * Shows one card by way of two actions, one that brings it in and one that takes it away. Init
 * comes first: it builds the card under an attach point held out of sight and starts a load, which
 * a run awaits before it moves the attach point into view. The `show` flag picks the action that
 * the next run, tap or cancel goes to. While the show action plays, its trigger turns the card
 * face up if need be, activates it and tells the caller. Cancelling and cleaning up both hand the
 * card back to the factory.
 */
#include "app/rewards/celebration/reveal/CollectibleRedemptionSlotSequence.h"

#include "app/collectibles/cards/CollectibleFactory.h"
#include "app/collectibles/cards/SequenceActionCelebrationFX.h"
#include "app/collectibles/cards/views/CollectibleRenderTextureController.h"
#include "app/collectibles/cards/views/ISceneDisplay.h"
#include "app/rewards/celebration/steps/TimeLimitPropertyField.h"
#include "app/ui/sequences/InstantActions.h"
#include "engine/draw/space/Camera.h"
#include "engine/scene/ComponentTable.h"
#include "engine/scene/SceneObject.h"

namespace Corvid {

COMPONENT(CollectibleRedemptionSlotSequence, FIELD(meshAttach), FIELD(celebrationFxActions),
          FIELD(shownTrigger), FIELD(showAction), FIELD(hideAction), FIELD(raycastCamera),
          METHOD(FlipCollectible), BASE(SequenceAction))

void CollectibleRedemptionSlotSequence::OnCreated() {
  // Bound once for the object's life. Init only swaps `onShow`, so a second card needs no new
  // listener.
  Listen(shownTrigger->Callback, &CollectibleRedemptionSlotSequence::OnShown);
}

void CollectibleRedemptionSlotSequence::Init(const std::shared_ptr<CollectibleModel>& model,
                                             const Ref<LayeredScene>& scene, bool useDefaultCelebration,
                                             Handler<void()> shown) {
  onShow = std::move(shown);
  frontShowing = true;
  meshAttach->GetPlacement().SetLocalPosition(ATTACH_HIDE);
  collectibleMesh = CollectibleFactory::Instance()->Create(model,
                                                           {.Type = TemplateType::MeshTemplate,
                                                            .Size = TemplateSize::Normal,
                                                            .AllowRotation = true,
                                                            .CanInteract = false,
                                                            .GenerateCelebrationFx = true,
                                                            .UseDefaultCelebration = useDefaultCelebration,
                                                            .CelebrationScene = scene},
                                                           meshAttach);
  // The factory may give no card, so the flips and card actions below test `collectibleMesh`
  // before they use it.
  if (!collectibleMesh) return;
  for (const auto& face : collectibleMesh->GetSceneDisplay()->GetRT_Controllers())
    face->SetRaycastCamera(raycastCamera);
  collectibleMesh->OnTap.Add(this, [this](const Ref<CollectibleController>&) { Iterate(); });
  collectibleMesh->SetFocus(true);
  for (const Ref<SequenceActionCelebrationFX>& action : celebrationFxActions) action->Init(collectibleMesh);
  // The task is kept because two sides wait on it: callers through AwaitLoading, and the run
  // itself.
  loading = Load(collectibleMesh->GetLoadingTask());
}

// Waits in two stages, so AwaitLoading can't end before this object has become active, even if the
// card's own task is done long before.
Task<> CollectibleRedemptionSlotSequence::Load(AnyTask card) {
  co_await Until([this] { return IsActive(); });  // a film loads only where it is shown
  co_await UntilLoadedOrLate(card);
}

// Only sets flags. `playIdleAnimation` is read when the trigger fires, not when the run starts.
void CollectibleRedemptionSlotSequence::SetToShow(bool withIdleAnimation) {
  show = true;
  playIdleAnimation = withIdleAnimation;
}

Task<bool> CollectibleRedemptionSlotSequence::ExecuteInternal() {
  co_await Outcome{loading};
  // CancelInternal has removed the card by now, so the attach point stays out of sight and no
  // action starts.
  if (IsCancelled()) co_return false;
  meshAttach->GetPlacement().SetLocalPosition(ATTACH_SHOW);
  // A card left on its back by an earlier flip begins its show run face up, without a visible
  // turn.
  if (show && !frontShowing) FlipCollectible(true);
  const bool played = co_await ExecuteMember(GetCurrentAction());
  // Follows the hide action only. After a show run the card stays active until the next run takes
  // it away.
  if (!show) Deactivate();
  co_return played;
}

void CollectibleRedemptionSlotSequence::OnShown() {
  if (!frontShowing) FlipCollectible(true);  // the card's turn was skipped
  if (collectibleMesh) {
    CollectibleActionParams forced, idle;
    forced.SetParam(CollectibleActionParams::FORCE, true);
    idle.SetParam(CollectibleActionParams::TRIGGER, IDLE_ANIMATION_TRIGGER);
    Forget(collectibleMesh->ExecuteAction(CollectibleAction::ACTIVATE, forced));
    if (playIdleAnimation) Forget(collectibleMesh->ExecuteAction(CollectibleAction::ANIMATION_PLAY, idle));
  }
  // Called even when there is no card, so a caller that waits for this isn't left hanging.
  onShow();
}

// Flips the flag first and then sends the side to end on, not just "turn": from the front,
// `frontShowing` becomes false and ROTATE_FRONT is false. The flag changes even without a card.
void CollectibleRedemptionSlotSequence::FlipCollectible(bool immediate) {
  frontShowing = !frontShowing;
  CollectibleActionParams parameters(immediate);
  parameters.SetParam(CollectibleActionParams::ROTATE_FRONT, frontShowing);
  if (collectibleMesh) Forget(collectibleMesh->ExecuteAction(CollectibleAction::ROTATE_180, parameters));
}

bool CollectibleRedemptionSlotSequence::Iterate() {
  return GetCurrentAction()->Iterate();
}

// The card is deactivated before RemoveCollectible, which clears the pointer that Deactivate
// needs.
void CollectibleRedemptionSlotSequence::CancelInternal() {
  GetCurrentAction().Try(&SequenceAction::Cancel);
  if (!show) Deactivate();
  RemoveCollectible();
}

void CollectibleRedemptionSlotSequence::Cleanup() {
  SequenceAction::Cleanup();
  RemoveCollectible();
  // Both actions are cleaned up, not just the current one, since earlier runs may have played the
  // other.
  CleanupMembers({showAction, hideAction});
}

void CollectibleRedemptionSlotSequence::Deactivate() {
  if (collectibleMesh) Forget(collectibleMesh->ExecuteAction(CollectibleAction::DEACTIVATE));
}

// The factory lends the card to others next, so no step may keep it.
void CollectibleRedemptionSlotSequence::RemoveCollectible() {
  for (const Ref<SequenceActionCelebrationFX>& action : celebrationFxActions)
    action.Try(&SequenceActionCelebrationFX::Init, nullptr);
  // The exchange empties the member before Destroy is entered, so a cancel followed by a clean-up
  // doesn't hand over the same card twice.
  if (const Ref<CollectibleFactory> factory = CollectibleFactory::Instance())
    factory->Destroy(std::exchange(collectibleMesh, nullptr));
}
}  // namespace Corvid
