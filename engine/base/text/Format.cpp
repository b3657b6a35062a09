/*
 * Fills the numbered placeholders of a text with values of several types. Format hands the text to
 * a Filler, which walks it once from front to back, copies what lies between the placeholders and
 * has ToText write each argument. ToText visits the stored variant and passes numbers on to
 * FormatDigits and dates to FormatDate. A malformed template or number format throws
 * std::invalid_argument, which Format turns into a log entry and the unfilled text, while direct
 * callers of ToText have to catch it themselves.
 */
#include "engine/base/text/Format.h"

#include <charconv>
#include <cmath>
#include <fmt/format.h>
#include <stdexcept>

#include "engine/base/Log.h"
#include "engine/base/text/DateText.h"
#include "engine/base/text/NumberText.h"

namespace Engine {
namespace {
std::string NumberText(const Digits& digits, std::string_view format, const Culture& culture) {
  if (auto text = FormatDigits(digits, format, culture)) return *text;
  throw std::invalid_argument(fmt::format("'{}' is no format for numbers", format));
}

std::string DateTimeText(const DateTime& date, std::string_view format, const Culture& culture) {
  if (format.empty()) return FormatDate(date, culture.ShortDate + " HH:mm:ss", culture);
  // The single letters name a style, so they are caught before the format is passed on as a
  // pattern.
  if (format == "d") return FormatDate(date, DateStyle::Short, culture);
  if (format == "D") return FormatDate(date, DateStyle::Long, culture);
  return FormatDate(date, format, culture);
}

// The sign is written once in front, so each part goes without its own: -1 days and -2 hours give
// "-1.02:00:00".
std::string SpanText(TimeSpan span) {
  const std::string days = span.Days() == 0 ? "" : fmt::format("{}.", std::abs(span.Days()));
  return fmt::format("{}{}{:02}:{:02}:{:02}", span < TimeSpan() ? "-" : "", days, std::abs(span.Hours()),
                     std::abs(span.Minutes()), std::abs(span.Seconds()));
}

class Filler {
 public:
  Filler(std::string_view text, const FormatArguments& arguments) : text(text), arguments(arguments) {}

  std::string Fill() {
    while (at < text.size()) {
      const char c = text[at];
      if (c != '{' && c != '}') {
        const std::size_t end = std::min(text.find_first_of("{}", at), text.size());
        filled += text.substr(at, end - at);
        at = end;
      } else if (at + 1 < text.size() && text[at + 1] == c) {
        // "{{0}}" comes out as "{0}", since each doubled brace is taken before a placeholder is
        // looked for.
        filled += c;
        at += 2;
      } else if (c == '}') {
        throw std::invalid_argument("a '}' closes nothing; write '}}' for the brace itself");
      } else {
        FillPlaceholder();
      }
    }
    return filled;
  }

 private:
  void FillPlaceholder() {
    const std::size_t end = text.find('}', at);
    if (end == std::string_view::npos)
      throw std::invalid_argument("a '{' is never closed; write '{{' for the brace itself");
    const std::string_view whole = text.substr(at, end + 1 - at), inner = whole.substr(1, whole.size() - 2);
    // This comes before the early return below, or Fill would meet the same '{' again and never
    // end.
    at = end + 1;

    std::size_t index = 0;
    const char* innerEnd = inner.data() + inner.size();
    const auto [next, error] = std::from_chars(inner.data(), innerEnd, index);
    // "{name}" and "{0x}" don't pass here and are copied unchanged, like an index beyond the
    // arguments.
    const bool isNumbered = error == std::errc() && (next == innerEnd || *next == ':' || *next == ',');
    if (!isNumbered || index >= arguments.size()) {
      filled += whole;
      return;
    }
    int width = 0;
    std::string_view rest(next, innerEnd);
    if (rest.starts_with(',')) {
      // from_chars skips no blanks, so "{0, 5}" throws, while "{0,-5}" gives -5.
      const auto result = std::from_chars(rest.data() + 1, innerEnd, width);
      rest = std::string_view(result.ptr, innerEnd);
      if (result.ec != std::errc() || (!rest.empty() && rest.front() != ':') || std::abs(width) > 1000)
        throw std::invalid_argument(fmt::format("'{}' has no width behind its comma", whole));
    }
    const std::string value = arguments[index].ToText(rest.empty() ? rest : rest.substr(1));
    // size() counts bytes and would pad a text such as "∞" too little.
    const std::size_t length = Utf16Length(value), wanted = std::size_t(std::abs(width));
    const std::string blanks(wanted > length ? wanted - length : 0, ' ');
    filled += width < 0 ? value + blanks : blanks + value;
  }

  std::string_view text;
  // A reference, so the arguments must outlive the Filler.
  const FormatArguments& arguments;
  // Each branch of Fill has to move this forward or throw.
  std::size_t at = 0;
  std::string filled;
};
}  // namespace

// A float counts by the digits that one reads: as a double 0.1 would show all that the float holds beyond it.
FormatArgument::FormatArgument(float number) : value(double(number)) {
  if (!std::isfinite(number)) return;
  char text[32];
  double exact = 0;
  // to_chars writes the fewest digits that read back as the same float, and these are then read as
  // a double. Infinity and NaN have left above with the plain conversion.
  std::from_chars(text, std::to_chars(text, text + sizeof text, number).ptr, exact);
  value = exact;
}

std::string FormatArgument::ToText(std::string_view format, const Culture& culture) const {
  // Bools, strings and time spans ignore the format: a string under "{0:N0}" comes out as it is.
  struct {
    std::string_view Format;
    const Culture& In;

    std::string operator()(std::monostate) const { return ""; }
    std::string operator()(bool is) const { return is ? "True" : "False"; }
    std::string operator()(std::int64_t number) const { return NumberText(Digits(number), Format, In); }
    std::string operator()(std::uint64_t number) const { return NumberText(Digits(number), Format, In); }
    std::string operator()(double number) const {
      // These two are answered here because Digits takes finite numbers only.
      if (std::isnan(number)) return "NaN";
      if (std::isinf(number)) return number < 0 ? "-∞" : "∞";
      return NumberText(Digits(number), Format, In);
    }
    std::string operator()(const std::string& text) const { return text; }
    std::string operator()(const DateTime& date) const { return DateTimeText(date, Format, In); }
    std::string operator()(TimeSpan span) const { return SpanText(span); }
  } const writer{format, culture};
  return std::visit(writer, value);
}

std::string Format(std::string_view text, const FormatArguments& arguments) {
  try {
    return Filler(text, arguments).Fill();
  } catch (const std::invalid_argument& error) {
    // Other kinds of exceptions pass through to the caller.
    Log(LogLevel::Error, fmt::format("The text \"{}\" can't be filled in: {}", text, error.what()));
    return std::string(text);
  }
}
}  // namespace Engine
