/*
 * Turns a target moment into label text, counting down to it or up from it. SetTime stores the
 * moment and draws at once through GetSpan and ShowTime; once started, OnFrame measures again and
 * redraws as whole seconds pass. A span above zero is drawn as a running time, while zero or less
 * goes to ShowTimedOut. Hide also clears `started`, so a later SetTime stands still until
 * StartTimeout is called again.
 */
#include "app/ui/widgets/figures/TimeoutView.h"

#include "app/core/text/TermLookup.h"
#include "app/core/time/DateTimeUtility.h"
#include "app/ui/formatting/TimeLeft.h"
#include "engine/base/text/Format.h"
#include "engine/scene/ComponentTable.h"
#include "engine/ui/Text.h"

namespace Corvid {
COMPONENT(TimeoutView, FIELD(timeoutText), FIELD(remainingMode), FIELD(simpleViewMode),
          FIELD(showHoursInSimpleViewMode), FIELD(showMinutesInSimpleViewMode),
          FIELD(textTemplate, "template"), FIELD(hiddenText), FIELD(timedOutTemplate))

// ---- The time as a text

static bool HasPlaceForTime(const std::string& text) {
  return text.find("{0}") != text.npos;
}

std::string TimeoutView::GetTimeText(TimeSpan span) const {
  const TimeSpan time = span < TimeSpan() ? -span : span;
  return simpleViewMode ? TimeLeft::AsClock(time, showHoursInSimpleViewMode, showMinutesInSimpleViewMode)
                        : TimeLeft::InWords(time);
}

// ---- Counting

TimeSpan TimeoutView::GetSpan() const {
  const TimeSpan left = time - DateTimeUtility::UtcNow();
  // Positive on the running side of the moment: before it when counting down, after it when
  // counting up.
  return remainingMode ? left : -left;
}

void TimeoutView::SetTime(DateTime moment) {
  visible = true;
  displayingStaticTimedOut = false;
  time = moment;
  ShowTime(GetSpan());
}

void TimeoutView::SetTimeout(TimeSpan timeout) {
  SetTime(DateTimeUtility::UtcNow() + timeout);
}

void TimeoutView::OnFrame() {
  if (!visible || !started) return;
  const TimeSpan span = GetSpan();
  // Seconds are rounded up, so 4.9 and 4.2 both count as 5, and reaching 4.0 redraws the label.
  if (std::ceil(span.TotalSeconds()) != std::ceil(timeSpan.TotalSeconds())) ShowTime(span);
}

void TimeoutView::SetTimedOutTemplate(std::string term) {
  timedOutTemplate = std::move(term);
  displayingStaticTimedOut = false;
}

void TimeoutView::Hide() {
  visible = started = displayingStaticTimedOut = false;
  timeoutText->SetText(hiddenText);
}

void TimeoutView::ShowTime(TimeSpan span) {
  timeSpan = span;
  if (span <= TimeSpan()) return ShowTimedOut(span);
  displayingStaticTimedOut = false;
  const std::string text = GetTimeText(span);
  timeoutText->SetText(HasPlaceForTime(textTemplate) ? Format(textTemplate, text) : text);
}

void TimeoutView::ShowTimedOut(TimeSpan span) {
  if (displayingStaticTimedOut) return;
  const std::string text = TermLookup::Get(timedOutTemplate);
  // A term without {0} can't change with time, so the flag makes later calls return early.
  // SetTimedOutTemplate clears it so that a new term gets written.
  displayingStaticTimedOut = !HasPlaceForTime(text);
  timeoutText->SetText(displayingStaticTimedOut ? text : Format(text, GetTimeText(span)));
}
}  // namespace Corvid
