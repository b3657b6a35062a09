/*
 * Formats times, dates and numbers for screens, and updates labels and scroll views. The date
 * functions convert to a zone first and leave the pattern to FormatDate. The number functions
 * share FormatRoundedNumber and WithPlus, and FormatNumber turns to Abbreviate from a thousand on.
 * The functions keep no state between calls, so the scroll functions need the size and position
 * from before the change handed in.
 */
#include "app/ui/formatting/UIUtility.h"

#include "app/core/text/TermLookup.h"
#include "app/core/time/DateTimeUtility.h"
#include "app/ui/formatting/TimeZoneInfoHelper.h"
#include "engine/base/text/DateText.h"
#include "engine/motion/Animate.h"
#include "engine/ui/Text.h"
#include "engine/ui/controls/ScrollArea.h"

namespace Corvid {

// ---- Times and dates

static std::string WithUnit(int count, std::string_view term) {
  return std::to_string(count) + TermLookup::Get(term);
}

std::string UIUtility::FormatTimeDisplay(TimeSpan span) {
  span = std::max(span, TimeSpan());
  if (span.Days() == 0 && span.Hours() == 0) return Format(MinuteTimerFormat, span.Minutes(), span.Seconds());
  if (span.Days() == 0) return Format(HourTimerFormat, span.Hours(), span.Minutes(), span.Seconds());
  const std::string days = WithUnit(span.Days(), "Common/ABBR_DAY") + " ";
  // From a day on, one more unit follows, the largest that isn't zero: a day and five minutes
  // shows days and minutes, without "0 hours".
  if (span.Hours() > 0) return days + WithUnit(span.Hours(), "Common/ABBR_HOUR");
  if (span.Minutes() > 0) return days + WithUnit(span.Minutes(), "Common/ABBR_MINUTE");
  if (span.Seconds() > 0) return days + WithUnit(span.Seconds(), "Common/ABBR_SECOND");
  return days;
}

std::string UIUtility::FormatTimeDisplay(int seconds) {
  return FormatTimeDisplay(TimeSpan::FromSeconds(seconds));
}

std::string UIUtility::FormatToDateAndTime(DateTime date) {
  static constexpr char FORMAT_TERM[] = "Common/DATE_AND_TIME_FORMAT";
  // Translations may bring their own order of day and month. The built-in pattern serves where the
  // term is missing.
  const bool isKnown = TermLookup::HasTranslation(FORMAT_TERM);
  return FormatDate(date, isKnown ? TermLookup::Get(FORMAT_TERM) : std::string(DateAndTimeFormat));
}

DateTime UIUtility::ConvertUTCtoEST(DateTime utc) {
  return utc.In(TimeZoneInfoHelper::GetEDSTTimeZone());
}

std::string UIUtility::FormatToDateAndTimeEST(DateTime utc) {
  return FormatToDateAndTime(ConvertUTCtoEST(utc)) + " ET";
}

std::string UIUtility::GetTimestamp(double unixSeconds) {
  static constexpr int WEEK = 7;
  // The clock is cut to whole seconds, so a moment within the current second can come out slightly
  // negative. The next step turns that into 1, or it would pass for a future moment and read as a
  // date.
  const double seconds = std::floor(DateTimeUtility::UtcNow().UnixSeconds()) - unixSeconds;
  // What is new counts as a second old.
  const TimeSpan age = TimeSpan::FromSeconds(std::abs(seconds) < 1 ? 1 : seconds);
  if (age.TotalSeconds() < 1 || age.Days() >= WEEK) return GetDayMonthYear(unixSeconds);
  if (age.Days() > 0) return TermLookup::GetPlural("Common/X_DAYS_AGO_PLURAL", age.Days());
  if (age.Hours() > 0) return TermLookup::GetPlural("Common/X_HOURS_AGO_PLURAL", age.Hours());
  if (age.Minutes() > 0) return TermLookup::GetPlural("Common/X_MINUTES_AGO_PLURAL", age.Minutes());
  return TermLookup::GetPlural("Common/X_SECONDS_AGO_PLURAL", age.Seconds());
}

std::string UIUtility::GetDayMonthYear(double unixSeconds) {
  return FormatDate(DateTime::FromUnixSeconds(unixSeconds).In(TimeZone::Device()), DateStyle::Long);
}

// ---- Numbers

static std::string WithPlus(double value, const std::string& text) {
  // A negative number brings its own sign in the text. Zero gets a plus.
  return value < 0 ? text : Format("+{0}", text);
}

static std::string Abbreviate(double value) {
  static constexpr std::array NumberAbbreviations{"Common/ABBR_THOUSAND", "Common/ABBR_MILLION",
                                                  "Common/ABBR_BILLION", "Common/ABBR_TRILLION"};
  static constexpr double STEP = UIUtility::NumberFormatMultiplier;
  size_t index = 0;
  double unit = STEP;
  // For 1,250,000 the unit goes from 1,000 to 1,000,000 and stops there. It ends at the last term,
  // so 5,000 trillions stay trillions.
  for (; index + 1 < NumberAbbreviations.size() && value >= unit * STEP; ++index) unit *= STEP;
  // Cuts off instead of rounding, so 999,999 reads as 999.9 thousand and not as 1,000 thousand.
  // 1,250,000 gives 12 tenths, thus 1.2.
  const double tenths = std::floor(value / (unit / 10));
  return FormatArgument(tenths / 10).ToText() + TermLookup::Get(NumberAbbreviations[index]);
}

std::string UIUtility::FormatNumber(double value, int decimalCount, bool includePlusSign) {
  // Negative numbers take the second branch whatever their size, and `decimalCount` counts only
  // there.
  const std::string text =
      value >= NumberFormatMultiplier ? Abbreviate(value) : FormatRoundedNumber(value, decimalCount);
  return includePlusSign ? WithPlus(value, text) : text;
}

std::string UIUtility::FormatRoundedNumber(double value, int decimalCount, bool desiredDecimalPlaces,
                                           Half rounding) {
  decimalCount = std::max(decimalCount, 0);
  // Rounds before the text is made, so that `rounding` decides on halves and the second pass with
  // fewer decimals drops nothing but zeros.
  const FormatArgument rounded = Round(value, decimalCount, rounding);
  const auto withDecimals = [&rounded](int count) { return rounded.ToText("N" + std::to_string(count)); };
  const std::string text = withDecimals(decimalCount);
  if (desiredDecimalPlaces) return text;
  // With two decimals, "12.50" has one zero at its end and is written again with one decimal.
  // "100.00" has two, as the count stops at the separator. Without decimals "100" also yields two,
  // which is why the result is held at 0 or more.
  const int zeros = int(text.size() - (text.find_last_not_of('0') + 1));
  return withDecimals(std::max(decimalCount - zeros, 0));
}

std::string UIUtility::FormatSignedNumber(double value) {
  return WithPlus(value, FormatArgument(float(value)).ToText());  // scores come with a float's precision
}

std::string UIUtility::RoundAndFormatSignedNumber(double value, int decimalCount) {
  return WithPlus(value, FormatRoundedNumber(value, decimalCount));
}

// ---- Labels

std::optional<std::string> UIUtility::TryGetInvalidRichText(std::string_view text) {
  // The tags are tried in this order, so of several in a text the one listed first here is
  // returned. Those that end in "=" match whatever value follows.
  static constexpr std::array invalidRichText{
      "<align=",       "<cspace=",       "<font=",      "<indent=",  "<line-height=", "<line-indent=",
      "<link=",        "<lowercase>",    "<uppercase>", "<allcaps>", "<smallcaps>",   "<margin=",
      "<margin-left=", "<margin-right=", "<mspace=",    "<noparse>", "<nobr>",        "<page>",
      "<pos=",         "<size=",         "<space=",     "<style=",   "<voffset=",     "<width="};
  if (text.find('<') == text.npos) return std::nullopt;
  for (const char* tag : invalidRichText)
    if (Contains(text, tag)) return tag;
  return std::nullopt;
}

// A text is split at the first blank from its middle on, else at the last before it, but never so that a line
// stays empty.
static std::optional<size_t> FindSplit(const std::string& text) {
  // Length is counted in UTF-16 units, but find needs a byte offset, which the size of the cut
  // text gives. "Hello big world" has its middle at 7, so the blank at 9 is taken: "Hello big" and
  // "world".
  const size_t middle = CutToUtf16(text, Utf16Length(text) / 2).size();
  size_t blank = text.find(' ', middle);
  if (blank == text.npos) blank = text.rfind(' ', middle);
  if (blank == text.npos || blank == 0 || blank + 1 == text.size()) return std::nullopt;
  return blank;
}

void UIUtility::SetSplitLineText(const std::string& text, int singleLineMaxChars, const Ref<Text>& single,
                                 const Ref<Text>& line1, const Ref<Text>& line2) {
  // A long text without a usable blank stays whole and goes to the single label.
  const auto split = int(Utf16Length(text)) > singleLineMaxChars ? FindSplit(text) : std::nullopt;
  if (split) {
    line1->SetText(text.substr(0, *split));
    line2->SetText(text.substr(*split + 1));
  } else {
    single->SetText(text);
  }
  // Labels are reused, so both ways of showing the text must be switched each time, or an earlier
  // text would stay visible.
  single.Show(!split);
  line1.Show(split.has_value());
  line2.Show(split.has_value());
}

void UIUtility::SetOptionalText(const Ref<Text>& label, const std::string& text,
                                const Ref<SceneObject>& root) {
  // Without a label the root keeps its state as well.
  if (!label) return;
  label->SetText(text);
  root.Show(!text.empty());
}

Task<> UIUtility::CountOverTime(double start, double end, double seconds,
                                std::function<void(double)> callback) {
  if (!callback) co_return;
  // Mix may miss `end` by a rounding error, so the last step passes `end` itself. The lambda holds
  // copies of what it needs.
  const auto show = [=](double share) { callback(share == 1 ? end : Mix(start, end, share)); };
  co_await Animate(seconds, Ease::Type::Linear, show, Clock::Real);
}

// ---- Scroll views

static constexpr double NEAR_START = 40;  // whoever reads this close to the start stays there

static Vector2 GetOverhang(const ScrollArea& view) {
  // How far the content reaches beyond the view, which is the farthest it can be scrolled.
  return view.Content->GetSize() - Rectangle::Of(*view.GetObject())->GetSize();
}

void UIUtility::RestoreVerticalScrollPosition(const Ref<ScrollArea>& scrollView, double previousHeight,
                                              double previousY) {
  if (previousHeight <= 0 || !scrollView || !scrollView->Content) return;
  Rectangle& content = *scrollView->Content;
  const Vector2 position = content.GetPosition();
  if (position.Y <= NEAR_START || content.GetHeight() == previousHeight) return;
  const bool hasGrown = content.GetHeight() > previousHeight;
  // Grown content still reaches the old position. Shrunk content may not: at a height of 600 in a
  // view of 400, an old position of 500 becomes 200.
  content.SetPosition({position.X, hasGrown ? previousY : Clamp(previousY, 0., GetOverhang(*scrollView).Y)});
}

void UIUtility::RestoreHorizontalScrollPosition0(const Ref<ScrollArea>& scrollView, double previousWidth,
                                                 double previousX) {
  if (previousX >= 0 || !scrollView || !scrollView->Content) return;
  Rectangle& content = *scrollView->Content;
  const Vector2 position = content.GetPosition();
  if (position.X >= NEAR_START || content.GetWidth() == previousWidth) return;
  const bool hasGrown = content.GetWidth() > previousWidth;
  // Content moves to negative X as the user scrolls on, so the limit is applied to the mirrored
  // value: with 200 to spare, -500 becomes -200.
  content.SetPosition(
      {hasGrown ? previousX : -Clamp(-previousX, 0., GetOverhang(*scrollView).X), position.Y});
}
}  // namespace Corvid
