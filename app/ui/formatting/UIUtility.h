// UIUtility: times, dates and numbers as screens show them, and small chores with labels and scroll views.
#pragma once
#include <functional>
#include <string_view>

#include "app/Corvid.h"
#include "engine/base/text/DateTime.h"

namespace Corvid {
class UIUtility {
 public:
  static constexpr std::string_view HourTimerFormat = "{0}:{1:D2}:{2:D2}", MinuteTimerFormat = "{0}:{1:D2}",
                                    DateAndTimeFormat = "MM/dd/yyyy h:mm tt";
  static constexpr int NumberFormatMultiplier = 1000;

  // Reads 4:07 or 3:04:07, and from a day on "2d 5h". A time that is over reads 0:00.
  static std::string FormatTimeDisplay(TimeSpan span);
  static std::string FormatTimeDisplay(int seconds);
  static std::string FormatToDateAndTime(DateTime date);
  // The time that clocks show in the Eastern zone, summer time included.
  static DateTime ConvertUTCtoEST(DateTime utc);
  static std::string FormatToDateAndTimeEST(DateTime utc);
  // Reads "3 hours ago". Moments that are a week past, or yet to come, read as a date.
  static std::string GetTimestamp(double unixSeconds);
  static std::string GetDayMonthYear(double unixSeconds);

  // Numbers from a thousand on are abbreviated, and cut off after one decimal: 1.2K.
  static std::string FormatNumber(double value, int decimalCount = 0, bool includePlusSign = false);
  // Writes group separators. Without `desiredDecimalPlaces`, zeros at the end of the decimals are dropped.
  static std::string FormatRoundedNumber(double value, int decimalCount = 0, bool desiredDecimalPlaces = true,
                                         Half rounding = Half::Away);
  static std::string FormatSignedNumber(double value);
  static std::string RoundAndFormatSignedNumber(double value, int decimalCount = 0);

  // The first tag in the text that users may not write, such as "<size=". None if there is none.
  static std::optional<std::string> TryGetInvalidRichText(std::string_view text);
  static bool HasInvalidRichText(std::string_view text) { return TryGetInvalidRichText(text).has_value(); }

  // A long text is parted at a blank near its middle and shown by the two line labels.
  static void SetSplitLineText(const std::string& text, int singleLineMaxChars, const Ref<Text>& single,
                               const Ref<Text>& line1, const Ref<Text>& line2);
  // Shows the root only while there is a text.
  static void SetOptionalText(const Ref<Text>& label, const std::string& text,
                              const Ref<SceneObject>& root = {});
  // Counts in real time, and ends exactly on `end`.
  // Run it as a routine of the component that shows the number.
  static Task<> CountOverTime(double start, double end, double seconds, std::function<void(double)> callback);

  // To be called after the content has changed. Scrolls back to where the user was reading, as far as the
  // content still reaches.
  static void RestoreVerticalScrollPosition(const Ref<ScrollArea>& scrollView, double previousHeight,
                                            double previousY);
  static void RestoreHorizontalScrollPosition0(const Ref<ScrollArea>& scrollView, double previousWidth,
                                               double previousX);
};
}  // namespace Corvid
