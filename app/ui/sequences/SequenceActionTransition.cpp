/*
 * Runs a timed step frame by frame and hands the eased share to UpdateProgress, which a subclass
 * turns into a growing number. The remaining time is shared: CompleteTransition sets it to 0,
 * which ends the loop and leaves Iterate nothing to skip.
 */
#include "app/ui/sequences/SequenceActionTransition.h"

#include "app/ui/formatting/RichTextExtensions.h"
#include "app/ui/formatting/UIUtility.h"
#include "engine/scene/ComponentTable.h"
#include "engine/ui/Text.h"

namespace Corvid {

COMPONENT(SequenceActionTransition, FIELD(duration), FIELD(ease), BASE(SequenceAction))
COMPONENT(SequenceActionIncrementCountTransition, FIELD(textField), FIELD(decimalCount),
          FIELD(setTextWithEvent), FIELD(targetValue), BASE(SequenceActionTransition))

Task<bool> SequenceActionTransition::ExecuteInternal() {
  // With a duration of 2 and 0.5 left, the share is 0.75 before easing. A duration of 0 never
  // enters the loop, so nothing is divided by 0.
  for (timeRemaining = duration; timeRemaining > 0 && !IsCancelled(); timeRemaining -= FrameTime()) {
    UpdateProgress(Ease::Get(1 - timeRemaining / duration, ease));
    co_await NextFrame();
  }
  // The loop stops without drawing the end, so the last value is set here, also after a cancel.
  CompleteTransition();
  co_return true;
}

void SequenceActionTransition::CompleteTransition() {
  timeRemaining = 0;
  UpdateProgress(1);
}

bool SequenceActionTransition::Iterate() {
  if (timeRemaining <= 0) return SequenceAction::Iterate();
  CompleteTransition();
  return true;
}

void SequenceActionIncrementCountTransition::Init(double target) {
  targetValue = target;
  UpdateProgress(0);
}

void SequenceActionIncrementCountTransition::UpdateProgress(double pctComplete) {
  if (!textField) return;
  const std::string text = UIUtility::FormatRoundedNumber(targetValue * pctComplete, decimalCount);
  if (setTextWithEvent)
    RichTextExtensions::SetTextWithEvent(textField, text);
  else
    textField->SetText(text);
}
}  // namespace Corvid
