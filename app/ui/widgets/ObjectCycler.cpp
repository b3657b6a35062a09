/*
 * Runs an endless routine that picks the next index, lets the derived class fill the view, plays
 * "In", waits, and plays "Out". Init sets the timing and Reset the number of items. Reset starts
 * the routine if the object is active, and otherwise OnEnabled does so later. A click on the skip
 * button only sets a flag, which the wait in Display watches.
 */
#include "app/ui/widgets/ObjectCycler.h"

#include "engine/motion/Animator.h"
#include "engine/scene/ComponentTable.h"
#include "engine/ui/controls/Button.h"

namespace Corvid {

COMPONENT(ObjectCyclerBase, FIELD(objectAnimator), FIELD(skipRoot), FIELD(skipAnimator), FIELD(skipButton),
          FIELD(displayTime), FIELD(allowSkip), FIELD(skipDelay))

void ObjectCyclerBase::OnCreated() {
  if (skipButton) Listen(skipButton->Clicked, &ObjectCyclerBase::OnSkip);
}

// A cycler that is shown again goes on with the next item.
void ObjectCyclerBase::OnEnabled() {
  // Without items there is nothing to show, and Cycle would take a remainder by zero.
  if (count > 0 && !cycle.IsRunning()) cycle.Start(&ObjectCyclerBase::Cycle);
}

void ObjectCyclerBase::Init(double seconds, bool maySkip, double secondsBeforeSkip) {
  displayTime = seconds;
  skipDelay = secondsBeforeSkip;
  allowSkip = maySkip && displayTime > skipDelay;
  if (displayTime <= skipDelay)
    Log(LogLevel::Warning, "Cannot allow skip because skip delay is longer than display time!", this);
}

void ObjectCyclerBase::Reset(int itemCount) {
  count = itemCount;
  // Cycle adds one before it shows an item, so -1 makes index 0 the first.
  currentIndex = -1;
  skipRoot.Show(allowSkip);
  if (IsActive()) cycle.Start(&ObjectCyclerBase::Cycle);
}

Task<> ObjectCyclerBase::Cycle() {
  Forget(objectAnimator->Play(ANIM_OUT, 1));
  OfferSkip(false, 1);
  co_await NextFrame();
  for (;;) {
    currentIndex = (currentIndex + 1) % count;
    ShowItem(currentIndex);
    co_await objectAnimator->Play(ANIM_IN);
    co_await Display();
    co_await objectAnimator->Play(ANIM_OUT);
  }
}

Task<> ObjectCyclerBase::Display() {
  // Taken before the delay, so with 5 and 1 seconds the wait below lasts 4 at most.
  const double end = GameTime() + displayTime;
  co_await Delay(allowSkip ? skipDelay : displayTime);
  if (!allowSkip) co_return;
  // Cleared just before the offer, so that an earlier click does not cut this item short.
  isSkipped = false;
  OfferSkip(true);
  co_await Until([this, end] { return isSkipped || GameTime() >= end; });
  OfferSkip(false);
}

void ObjectCyclerBase::OfferSkip(bool offered, double from) {
  skipButton.Try(&Button::SetInteractable, offered);
  if (skipAnimator) Forget(skipAnimator->Play(offered ? ANIM_IN : ANIM_OUT, from));
}
}  // namespace Corvid
