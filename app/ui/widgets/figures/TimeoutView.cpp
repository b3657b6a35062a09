#include "app/ui/widgets/figures/TimeoutView.h"

#include "app/core/text/TermLookup.h"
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

double TimeoutView::GetSeconds() const {
  return remainingMode ? time - RealTime() : RealTime() - time;
}

void TimeoutView::SetTime(double moment) {
  visible = true;
  displayingStaticTimedOut = false;
  time = moment;
  ShowTime(TimeSpan::FromSeconds(GetSeconds()));
}

void TimeoutView::SetTimeout(double seconds) {
  SetTime(RealTime() + seconds);
}

void TimeoutView::OnFrame() {
  if (!visible || !started) return;
  const double seconds = GetSeconds();
  if (std::ceil(seconds) != std::ceil(timeSpan.TotalSeconds())) ShowTime(TimeSpan::FromSeconds(seconds));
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
  displayingStaticTimedOut = !HasPlaceForTime(text);
  timeoutText->SetText(displayingStaticTimedOut ? text : Format(text, GetTimeText(span)));
}
}  // namespace Corvid
