/*
 * Builds cultures from ICU's symbols and date patterns and hands them out by reference. Of makes
 * each language once, under a lock, and keeps it in a map from which nothing is removed, so
 * references and the pointer in `current` stay valid. Current reads just that atomic pointer and
 * takes no lock of its own.
 */
#include "engine/base/text/Culture.h"

#include <atomic>
#include <map>
#include <memory>
#include <mutex>
#include <unicode/datefmt.h>
#include <unicode/dcfmtsym.h>
#include <unicode/dtfmtsym.h>
#include <unicode/smpdtfmt.h>

namespace Engine {
namespace {
std::string Utf8(const icu::UnicodeString& text) {
  std::string utf8;
  return text.toUTF8String(utf8);
}

// The list found must hold at least first + COUNT entries; nothing here checks it.
template <std::size_t COUNT>
void Take(std::array<std::string, COUNT>& names, const icu::UnicodeString* found, int first = 0) {
  for (std::size_t i = 0; i < COUNT; ++i) names[i] = Utf8(found[std::size_t(first) + i]);
}

// ICU's patterns name days and years by other letters than ours, and may shorten years, which we never do.
std::string DatePattern(icu::DateFormat::EStyle style, const icu::Locale& locale) {
  const std::unique_ptr<icu::DateFormat> format(icu::DateFormat::createDateInstance(style, locale));
  const auto* simple = dynamic_cast<icu::SimpleDateFormat*>(format.get());
  // Also taken when ICU gave no format at all, since the cast of null is null.
  if (!simple) return style == icu::DateFormat::kShort ? "yyyy-MM-dd" : "dddd, MMMM d, yyyy";
  icu::UnicodeString found;
  simple->toPattern(found);
  std::string pattern;
  bool isQuoted = false;
  // Going byte by byte is enough: in UTF-8 no part of a longer character equals an ASCII letter or
  // quote.
  for (const char c : Utf8(found)) {
    if (c == '\'') isQuoted = !isQuoted;
    if (c == 'y' && !isQuoted) {
      // The first y of a run writes all four and the others find them there: "d/M/yy" becomes
      // "d/M/yyyy".
      if (!pattern.ends_with('y')) pattern += "yyyy";
    } else {
      pattern += isQuoted ? c : c == 'E' ? 'd' : c == 'L' ? 'M' : c;
    }
  }
  return pattern;
}

Culture Make(std::string_view language) {
  const icu::Locale locale(std::string(language).c_str());
  UErrorCode error = U_ZERO_ERROR;
  Culture culture{.Language = std::string(language)};
  const icu::DecimalFormatSymbols numbers(locale, error);
  culture.DecimalPoint = Utf8(numbers.getConstSymbol(icu::DecimalFormatSymbols::kDecimalSeparatorSymbol));
  culture.GroupSeparator = Utf8(numbers.getConstSymbol(icu::DecimalFormatSymbols::kGroupingSeparatorSymbol));
  culture.Minus = Utf8(numbers.getConstSymbol(icu::DecimalFormatSymbols::kMinusSignSymbol));

  const icu::DateFormatSymbols dates(locale, error);
  int32_t count = 0;
  // ICU counts weekdays from 1 for Sunday and leaves entry 0 unused, hence the shift.
  Take(culture.Days, dates.getWeekdays(count), 1);
  Take(culture.ShortDays, dates.getShortWeekdays(count), 1);
  Take(culture.Months, dates.getMonths(count));
  Take(culture.ShortMonths, dates.getShortMonths(count));
  const icu::UnicodeString* halves = dates.getAmPmStrings(count);
  culture.Morning = Utf8(halves[0]);
  culture.Afternoon = Utf8(halves[1]);
  culture.ShortDate = DatePattern(icu::DateFormat::kShort, locale);
  culture.LongDate = DatePattern(icu::DateFormat::kFull, locale);
  return culture;
}

// Null stands for the invariant culture.
std::atomic<const Culture*> current = nullptr;
}  // namespace

const Culture& Culture::Invariant() {
  static const Culture culture = [] {
    Culture made = Make("en");
    made.Language.clear();
    // Takes the fixed pattern of the struct's default instead of the one ICU has for English.
    made.ShortDate = Culture().ShortDate;
    return made;
  }();
  return culture;
}

const Culture& Culture::Of(std::string_view language) {
  if (language.empty()) return Invariant();
  static std::mutex mutex;
  // A map's entries stay in place when others are added, which the returned references rely on.
  static std::map<std::string, Culture, std::less<>> known;
  const std::scoped_lock lock(mutex);
  auto found = known.find(language);
  if (found == known.end()) found = known.emplace(language, Make(language)).first;
  return found->second;
}

const Culture& Culture::Current() {
  const Culture* culture = current;
  return culture ? *culture : Invariant();
}

void Culture::Use(const Culture& culture) {
  // Keeps the culture known by this language, not the caller's object, which may not live long
  // enough. Changes made to a copy are therefore not taken over.
  current = &culture == &Invariant() ? nullptr : &Of(culture.Language);
}
}  // namespace Engine
