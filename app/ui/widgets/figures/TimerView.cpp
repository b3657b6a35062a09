/*
 * Feeds a label from a Countdown. The StartTimer overloads with arguments store the end, the texts
 * and the callback; the plain one then hands the end and the callback to the countdown, which
 * reports to UpdateTimer. Because the values are kept, the plain StartTimer can run again on its
 * own.
 */
#include "app/ui/widgets/figures/TimerView.h"

#include "app/core/time/DateTimeUtility.h"
#include "app/ui/formatting/UIUtility.h"
#include "engine/scene/ComponentTable.h"
#include "engine/ui/Text.h"

namespace Corvid {

COMPONENT(TimerView, FIELD(timeRemaining), FIELD(prefix), FIELD(completed))

void TimerView::StartTimer(DateTime end, std::string prefixText, std::string completedText,
                           Handler<void()> completedCb) {
  endDate = end;
  prefix = std::move(prefixText);
  completed = std::move(completedText);
  completedCallback = std::move(completedCb);
  StartTimer();
}

void TimerView::StartTimer(TimeSpan remainingTime, std::string prefixText, std::string completedText,
                           Handler<void()> completedCb) {
  StartTimer(DateTimeUtility::UtcNow() + remainingTime, std::move(prefixText), std::move(completedText),
             std::move(completedCb));
}

void TimerView::StartTimer() {
  countdown.Until(endDate, Handler<void(TimeSpan)>(this, &TimerView::UpdateTimer), completedCallback);
}

void TimerView::UpdateTimer(TimeSpan remaining) {
  // Only a remaining time of exactly zero brings the completed text; with none set, zero is
  // formatted like other times.
  if (remaining == TimeSpan() && !completed.empty()) return timeRemaining->SetText(completed);
  const std::string time = UIUtility::FormatTimeDisplay(remaining);
  timeRemaining->SetText(prefix.empty() ? time : Format("{0} {1}", prefix, time));
}

void TimerView::SetStaticTime(TimeSpan remainingTime, const std::string& prefixText) {
  // Stopped first, or a running countdown could write over the static text.
  StopCountdown();
  timeRemaining->SetText(Format("{0} {1}", prefixText, UIUtility::FormatTimeDisplay(remainingTime)));
}
}  // namespace Corvid
