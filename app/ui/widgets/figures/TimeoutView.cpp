#include "app/ui/widgets/figures/TimeoutView.h"

#include "app/core/text/TermLookup.h"
#include "engine/base/text/Format.h"
#include "engine/scene/ComponentTable.h"
#include "engine/ui/Text.h"

namespace Corvid {
COMPONENT(TimeoutView, FIELD(timeoutText), FIELD(remainingMode), FIELD(simpleViewMode),
          FIELD(showHoursInSimpleViewMode), FIELD(showMinutesInSimpleViewMode),
          FIELD(textTemplate, "template"), FIELD(hiddenText), FIELD(timedOutTemplate))

// ---- The time as a text

static int SecondsOf(TimeSpan span) {
  return int(std::ceil(span.Seconds() + span.Milliseconds() / 1000.));
}

static std::string InWords(TimeSpan span) {
  int seconds = SecondsOf(span), minutes = span.Minutes(), hours = span.Hours(), days = span.Days();
  const auto carry = [](int& unit, int full, int& next) {
    if (unit != full || next < 1) return;
    unit = 0;
    ++next;
  };
  carry(seconds, 60, minutes);
  carry(minutes, 60, hours);
  carry(hours, 24, days);

  if (days > 7 || (days > 1 && hours == 0)) return TermLookup::Get("Common/X_DAYS", days);
  if (days > 1) return TermLookup::Get("Common/X_DAYS_X_HOURS", days, hours);
  if (days == 1 && hours > 0) return TermLookup::Get("Common/X_DAY_X_HOURS", days, hours);
  if (days == 1) return TermLookup::Get("Common/X_HOURS_X_MIN", 24, minutes);
  if (hours > 0 && minutes == 0) return TermLookup::Get("Common/X_HOURS", hours);
  if (hours > 0) return TermLookup::Get("Common/X_HOURS_X_MIN", hours, minutes);
  if (minutes > 0) return TermLookup::Get("Common/X_MIN_X_SECONDS", minutes, seconds);
  return TermLookup::Get("Common/X_SECONDS", seconds);
}

static std::string AsClock(TimeSpan span, bool alwaysHours, bool alwaysMinutes) {
  if (span.Days() > 0) return InWords(span);
  int seconds = SecondsOf(span), minutes = span.Minutes(), hours = span.Hours();
  minutes += std::exchange(seconds, seconds % 60) / 60;
  hours += std::exchange(minutes, minutes % 60) / 60;
  if (hours > 0 || alwaysHours) return Format("{0:D2}:{1:D2}:{2:D2}", hours, minutes, seconds);
  if (minutes > 0 || alwaysMinutes) return Format("{0:D2}:{1:D2}", minutes, seconds);
  return Format("{0:D2}", seconds);
}

static bool HasPlaceForTime(const std::string& text) {
  return text.find("{0}") != text.npos;
}

std::string TimeoutView::GetTimeText(TimeSpan span) const {
  const TimeSpan time = span < TimeSpan() ? -span : span;
  return simpleViewMode ? AsClock(time, showHoursInSimpleViewMode, showMinutesInSimpleViewMode)
                        : InWords(time);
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
