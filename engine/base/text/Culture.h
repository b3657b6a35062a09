// Culture: how a language writes numbers and dates.
#pragma once
#include <array>
#include <string>
#include <string_view>

namespace Engine {
struct Culture {
  std::string Language;  // "en", "de", "es-MX"
  std::string DecimalPoint = ".", GroupSeparator = ",", Minus = "-";
  std::array<std::string, 7> Days, ShortDays;  // from Sunday
  std::array<std::string, 12> Months, ShortMonths;
  std::string Morning = "AM", Afternoon = "PM";
  std::string ShortDate = "MM/dd/yyyy", LongDate = "dddd, MMMM d, yyyy";  // patterns of FormatDate

  // The culture of no language, in English, for wires, files and logs.
  static const Culture& Invariant();
  static const Culture& Of(std::string_view language);

  // The culture in which texts for the user are written. It is the invariant one until a language is chosen.
  // May be asked for on any thread.
  static const Culture& Current();
  static void Use(const Culture& culture);
};
}  // namespace Engine
