/*
 * Plays the celebration effect of a card as one step of a sequence, by sending the card named
 * actions. ExecuteInternal waits for the effect to end, and Iterate can cut it short before then.
 */
#include "app/collectibles/cards/SequenceActionCelebrationFX.h"

#include "app/collectibles/cards/CollectibleController.h"
#include "engine/scene/ComponentTable.h"

namespace Corvid {

COMPONENT(SequenceActionCelebrationFX, FIELD(show), BASE(SequenceAction))

Task<bool> SequenceActionCelebrationFX::ExecuteInternal() {
  CollectibleActionParams parameters;
  parameters.SetParam(CollectibleActionParams::SHOW, show);
  bool played = false;
  if (cc) played = co_await cc->ExecuteAction(CollectibleAction::CELEBRATION_FX_PLAY, parameters).Or(false);
  fxComplete = true;  // without a card too, or no tap would get past this step
  co_return played;
}

void SequenceActionCelebrationFX::StopFX() {
  if (cc) Forget(cc->ExecuteAction(CollectibleAction::CELEBRATION_FX_STOP));
}

bool SequenceActionCelebrationFX::Iterate() {
  // While the effect plays, Iterate only stops it and returns true. Once it is over, the base
  // class decides.
  if (fxComplete) return SequenceAction::Iterate();
  StopFX();
  return true;
}

void SequenceActionCelebrationFX::Cleanup() {
  cc = nullptr;
  SequenceAction::Cleanup();
}
}  // namespace Corvid
