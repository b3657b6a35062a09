/*
 * Turns the requests of the wheel's controller into animations, mostly on one animator, with
 * separate ones for the won card and the energy celebration. Enabling the view first clears away
 * what an earlier win or celebration left on show, then plays the intro.
 */
#include "app/rewards/wheel/PrizeWheelView.h"

#include "app/core/device/SoundManager.h"
#include "app/rewards/wheel/AttachPointItem.h"
#include "engine/device/Sound.h"
#include "engine/motion/Animator.h"
#include "engine/scene/ComponentTable.h"
#include "engine/scene/SceneObject.h"

namespace Corvid {
COMPONENT(PrizeWheelView, FIELD(animController), FIELD(selectCardAnimController), FIELD(energyAnimController),
          FIELD(selectCardAttachPoint), FIELD(energyCelebrationObject), FIELD(spinAudioClip),
          METHOD(BeginPrizeRefreshComplete), BASE(ArcadeViewBase))

void PrizeWheelView::OnEnabled() {
  HideSelectedCard();
  energyCelebrationObject.Show(false);
  Forget(Play("Intro"));
}

Task<> PrizeWheelView::Play(std::string state) {
  co_await animController->Play(std::move(state));
}

Task<> PrizeWheelView::BeginArcadeAction() {
  // This method is no coroutine, so the sound starts with the call itself, not when the task is
  // awaited.
  SoundManager::Play(spinAudioClip);
  return Play("BeginSpin");
}

Task<> PrizeWheelView::ShowEarnedEnergyCelebration() {
  energyCelebrationObject.Show();
  co_await energyAnimController->Play("Show");
}

Task<> PrizeWheelView::HideEarnedEnergyCelebration() {
  // The object is hidden only after this animation, which would otherwise not be seen.
  co_await energyAnimController->Play("Hide");
  energyCelebrationObject.Show(false);
}

Task<> PrizeWheelView::ShowSelectedCard(std::shared_ptr<CollectibleModel> card) {
  selectCardAttachPoint.Show();
  selectCardAttachPoint->SetImage(PrizeType::Cards, card, TemplateSize::Normal);
  co_await selectCardAnimController->Play("PrizeWheel_SelectCard");
}

void PrizeWheelView::HideSelectedCard() {
  // Hide drops the card but turns on the mark for a won prize, so the whole place is hidden after
  // it.
  selectCardAttachPoint->Hide();
  selectCardAttachPoint.Show(false);
}
}  // namespace Corvid
