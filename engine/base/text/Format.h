// Format: fills in templates that are known only at run time, such as translations and authored texts.
#pragma once
#include <concepts>
#include <cstdint>
#include <string>
#include <string_view>
#include <variant>
#include <vector>

#include "engine/base/records/Enum.h"
#include "engine/base/text/Culture.h"
#include "engine/base/text/DateTime.h"

namespace Engine {
// What a template is filled in with: nothing, a yes or no, a number, a text, a date or a time span.
class FormatArgument {
 public:
  FormatArgument() = default;
  FormatArgument(bool value) : value(value) {}
  FormatArgument(std::signed_integral auto value) : value(std::int64_t(value)) {}
  FormatArgument(std::unsigned_integral auto value) : value(std::uint64_t(value)) {}
  FormatArgument(double value) : value(value) {}
  FormatArgument(float value);
  FormatArgument(const char* text) : value(std::string(text)) {}
  FormatArgument(std::string_view text) : value(std::string(text)) {}
  FormatArgument(std::string text) : value(std::move(text)) {}
  FormatArgument(const DateTime& date) : value(date) {}
  FormatArgument(TimeSpan span) : value(span) {}
  template <DescribedEnum E>
  FormatArgument(E entry) : value(EnumName(entry)) {}

  // Takes "D2" (digits), "N0" (groups, decimals), "F1" (decimals), "X2", a number's pattern such as "0.00"
  // and "#,##0", or a date's pattern. Throws std::invalid_argument for anything else.
  std::string ToText(std::string_view format = {}, const Culture& culture = Culture::Current()) const;

 private:
  std::variant<std::monostate, bool, std::int64_t, std::uint64_t, double, std::string, DateTime, TimeSpan>
      value;
};
using FormatArguments = std::vector<FormatArgument>;

// Fills in "{0}" with the first argument and "{1:N0}" with the second in a format. "{0,5}" and "{0,-5}" fill
// up with blanks in front and behind, and "{{" is a brace. A placeholder without an argument stays. A broken
// template is answered as it is, and logged.
std::string Format(std::string_view text, const FormatArguments& arguments);

template <class... Values>
std::string Format(std::string_view text, const Values&... values) {
  return Format(text, FormatArguments{FormatArgument(values)...});
}
}  // namespace Engine
