// Format: fills in templates that are known only at run time, such as translations and authored texts.
#pragma once
#include <concepts>
#include <cstdint>
#include <string>
#include <string_view>
#include <variant>
#include <vector>

#include "engine/base/Culture.h"
#include "engine/base/DateTime.h"
#include "engine/base/Enum.h"

namespace Engine {
// What a template is filled in with: nothing, a yes or no, a number, a text, a date or a time span.
class Argument {
 public:
  Argument() = default;
  Argument(bool value) : value(value) {}
  Argument(std::signed_integral auto value) : value(std::int64_t(value)) {}
  Argument(std::unsigned_integral auto value) : value(std::uint64_t(value)) {}
  Argument(double value) : value(value) {}
  Argument(float value);
  Argument(const char* text) : value(std::string(text)) {}
  Argument(std::string_view text) : value(std::string(text)) {}
  Argument(std::string text) : value(std::move(text)) {}
  Argument(const DateTime& date) : value(date) {}
  Argument(TimeSpan span) : value(span) {}
  template <DescribedEnum E>
  Argument(E entry) : value(EnumName(entry)) {}

  // With "D2" (digits), "N0" (groups, decimals), "F1" (decimals), "X2", a number's pattern such as "0.00" and
  // "#,##0", or a date's. Throws std::invalid_argument for a format that is none.
  std::string ToText(std::string_view format = {}, const Culture& culture = Culture::Current()) const;

 private:
  std::variant<std::monostate, bool, std::int64_t, std::uint64_t, double, std::string, DateTime, TimeSpan>
      value;
};
using Arguments = std::vector<Argument>;

// "{0}" is the first argument, "{1:N0}" the second in a format, "{0,5}" and "{0,-5}" fill up with blanks in
// front and behind, "{{" is a brace. A placeholder without argument stays. A broken template is answered as
// it is, and logged.
std::string Format(std::string_view text, const Arguments& arguments);

template <class... Values>
std::string Format(std::string_view text, const Values&... values) {
  return Format(text, Arguments{Argument(values)...});
}
}  // namespace Engine
