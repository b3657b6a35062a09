/*
 * Turns the texts of settings into typed values. The ParseSetting overloads do the reading and
 * report failure by their result, SettingKind::Convert adds a log message, and the list methods
 * apply Convert to each element. A list is all or nothing: one bad element discards it.
 */
#include "app/core/config/SettingKind.h"

#include <charconv>

#include "app/core/log/AppLog.h"
#include "engine/base/TypeName.h"

namespace Corvid {
// std::from_chars takes no leading plus, so "+5" becomes "5". "+-5" is left alone, or it would
// pass as -5.
static std::string WithoutPlus(std::string_view text) {
  const std::string number = Trim(text);
  return number.starts_with('+') && !number.starts_with("+-") ? number.substr(1) : number;
}

// A failure sets the value to false, so only the result tells "false" from a text that is neither.
bool ParseSetting(std::string_view text, bool& value) {
  value = SameText(Trim(text), "true");
  return value || SameText(Trim(text), "false");
}

bool ParseSetting(std::string_view text, int& value) {
  const std::string digits = WithoutPlus(text);
  const auto [end, error] = std::from_chars(digits.data(), digits.data() + digits.size(), value);
  // The whole text has to be used up: "12px" fails, although the value is 12 by then. A number too
  // large for an int fails as well.
  return error == std::errc() && end == digits.data() + digits.size();
}

bool ParseSetting(std::string_view text, double& value) {
  const std::optional<double> number = ParseNumber(WithoutPlus(text));
  value = number.value_or(value);
  return number.has_value();
}

bool ParseSetting(std::string_view text, float& value) {
  double number = 0;
  // The range is checked before the cast, because casting a double that float can't hold is
  // undefined.
  if (!ParseSetting(text, number) || std::abs(number) > std::numeric_limits<float>::max()) return false;
  value = float(number);
  return true;
}

bool ParseSetting(std::string_view text, std::string& value) {
  value = text;
  return true;
}

std::any SettingKind::Convert(std::string_view text) const {
  std::any value = Parse(text);
  if (!value.has_value())
    AppLog::LogError(fmt::format("Cannot convert value '{}' to type: {}", text, TypeName(Type)));
  return value;
}

std::optional<SettingArray> SettingKind::ConvertEach(const std::vector<std::string>& texts) const {
  SettingArray values;
  // No texts give an empty array, which is a success, unlike nullopt.
  for (const std::string& text : texts)
    if (!values.emplace_back(Convert(text)).has_value()) return std::nullopt;
  return values;
}

std::optional<SettingArray> SettingKind::ConvertList(std::string_view text) const {
  if (text.find('[') == text.npos) return std::nullopt;
  // For a text of brackets alone find_first_not_of gives npos, and std::min keeps the cut within
  // the text.
  text.remove_prefix(std::min(text.find_first_not_of("[]"), text.size()));
  std::vector<std::string> elements = Split(text.substr(0, text.find_last_not_of("[]") + 1), ',');
  // "[a, b]" splits into "a" and " b". The overload for strings keeps spaces, so they have to go
  // here.
  for (std::string& element : elements) element = Trim(element);
  return ConvertEach(elements);
}
}  // namespace Corvid
