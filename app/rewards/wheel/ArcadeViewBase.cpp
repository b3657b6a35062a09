/*
 * Shows the arcade's figures and passes taps on, without deciding anything itself. Taps on prizes
 * and buttons are raised as the view's own events, and the setters write what they are given to
 * labels, roots and timers. Blocking the input also involves the back key, whose state follows
 * from the block and from whether the canvas is enabled, and is worked out anew when either
 * changes.
 */
#include "app/rewards/wheel/ArcadeViewBase.h"

#include "app/core/log/AppLog.h"
#include "app/rewards/wheel/AttachPointItem.h"
#include "app/ui/widgets/figures/TimerView.h"
#include "engine/motion/Animator.h"
#include "engine/scene/ComponentTable.h"
#include "engine/scene/SceneObject.h"
#include "engine/ui/Canvas.h"
#include "engine/ui/Text.h"
#include "engine/ui/controls/Button.h"

namespace Corvid {
COMPONENT(ArcadeViewBase, FIELD(cardAttachPoints), FIELD(ticketCount), FIELD(arcadeCost), FIELD(costRoot),
          FIELD(emptyRoot), FIELD(ticketTimerView), FIELD(refreshTimerView), FIELD(earnedEnergyColor),
          FIELD(noTicketsAnimator), FIELD(useArcadeButton), FIELD(outOfEnergyButton), FIELD(earnEnergyButton),
          FIELD(earnEnergyContainer), FIELD(inputBlocker))

void ArcadeViewBase::OnCreated() {
  // Places may be left empty in the scene, and so may the two buttons checked below. The play
  // button and the canvas are required.
  for (const Ref<AttachPointItem>& place : cardAttachPoints)
    if (place) Listen(place->OnCollectibleTap, &ArcadeViewBase::RaiseCollectibleTap);
  Listen(useArcadeButton->Clicked, &ArcadeViewBase::RaisePlay);
  if (earnEnergyButton) Listen(earnEnergyButton->Clicked, &ArcadeViewBase::RaiseEarnEnergy);
  if (outOfEnergyButton) Listen(outOfEnergyButton->Clicked, &ArcadeViewBase::RaiseOutOfEnergy);
  canvas = GetObject()->GetAbove<Canvas>(Inactive::Too);
  Listen(canvas->Switched, &ArcadeViewBase::UpdateBackKey);
}

void ArcadeViewBase::OnDisabled() {
  // A screen that goes away in the middle of a play must not leave the back key off.
  ToggleInputBlocker(false);
}

Ref<AttachPointItem> ArcadeViewBase::GetAttachPoint(int index) const {
  // A place outside the range gives an empty Ref and a warning, and one left empty in the scene
  // gives an empty Ref silently, so the result needs a check before use.
  if (index >= 0 && index < GetNumberOfPrizes()) return cardAttachPoints[size_t(index)];
  AppLog::LogWarning("Invalid card attach index: " + std::to_string(index));
  return {};
}

void ArcadeViewBase::ToggleInputBlocker(bool on) {
  inputBlocker.Show(on);
  isBlocked = on;
  UpdateBackKey();
}

// The back key is off only while this screen is in front: another one needs it.
void ArcadeViewBase::UpdateBackKey() {
  const bool isOff = isBlocked && canvas && canvas->IsEnabled();
  // Whether backKeyOff has a value is the record of the present state. Nothing happens unless that
  // differs from the wanted one, so repeated calls don't stack up.
  if (isOff == backKeyOff.has_value()) return;
  isOff ? void(backKeyOff.emplace()) : backKeyOff.reset();
}

// ---- Figures

void ArcadeViewBase::SetCost(int tickets) {
  for (const Ref<Text>& label : arcadeCost) label->SetText(std::to_string(tickets));
}

void ArcadeViewBase::SetEmpty(bool isEmpty) {
  costRoot.Show(!isEmpty);
  emptyRoot.Show(isEmpty);
}

void ArcadeViewBase::SetTicketCount(int current, int maximum, int earned) {
  // 3 of 10 tickets read "3/10". With 2 earned, a coloured "+2" goes between the 3 and the slash,
  // and the maximum stays 10.
  ticketCount->SetText(earned == 0 ? Format("{0}/{1}", current, maximum)
                                   : Format("{0}<color=#{1}>+{2}</color>/{3}", current,
                                            earnedEnergyColor.Hex().substr(0, 6), earned, maximum));
}

void ArcadeViewBase::SetTicketTimer(std::optional<TimeSpan> left, Handler<void()> onEnd) {
  ticketTimerView.Show(left.has_value());
  // Stopped even when no time is given, so that a hidden timer doesn't run on.
  ticketTimerView->StopCountdown();
  if (left) ticketTimerView->StartTimer(*left, "", "", std::move(onEnd));
}

void ArcadeViewBase::SetPrizeRefreshTimer(TimeSpan left, Handler<void()> onEnd) {
  refreshTimerView->StartTimer(left, "", "", std::move(onEnd));
}

void ArcadeViewBase::ToggleSpinButtons(bool canPlay) {
  // Without a second button to swap in, the play button stays visible even when the user can't
  // pay.
  if (!outOfEnergyButton) return;
  useArcadeButton.Show(canPlay);
  outOfEnergyButton.Show(!canPlay);
}

void ArcadeViewBase::TriggerNoEnergyAnimation() {
  noTicketsAnimator->Trigger("Empty");
}
}  // namespace Corvid
