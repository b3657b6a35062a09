/*
 * Turns loosely typed JSON into numbers, flags, texts and references for the codecs. ReadInteger
 * and ReadBool take their own kind of JSON first and leave the rest to ReadNumber, which also
 * accepts numbers in texts and names from the theme. A reader that returns false has left the
 * value alone. The ReadArgument overloads convert an Argument in a similar way, but report
 * nothing.
 */
#include "engine/base/records/Codec.h"

#include <fmt/format.h>

#include "engine/base/math/Number.h"

namespace Engine {
static std::string PlainText(double number) {
  return fmt::format("{}", number);
}
std::string PlainText(const Json& json) {
  // A string goes out bare, while serialize would put it in quotes.
  if (json.is_string()) return std::string(json.get_string());
  return json.is_double() ? PlainText(json.get_double()) : boost::json::serialize(json);
}

bool ReadNumber(double& value, const Json& json, Reading& reading) {
  if (json.is_double()) {
    value = json.get_double();
  } else if (json.is_int64()) {
    value = double(json.get_int64());
  } else if (json.is_uint64()) {
    value = double(json.get_uint64());
  } else if (json.is_bool()) {
    value = json.get_bool();
  } else if (json.is_string()) {
    const std::string_view text(json.get_string());
    // A text that is a number wins over a theme entry of the same name.
    if (const auto number = ParseNumber(text)) {
      value = *number;
      return true;
    }
    const Json* named = text.empty() ? nullptr : reading.FindInTheme("number", text);
    if (!named || !named->is_number()) return reading.ExpectedName("number", json, "a number"), false;
    value = named->to_number<double>();
  } else {
    return reading.Expected("a number", json), false;
  }
  return true;
}

bool ReadInteger(std::int64_t& value, const Json& json, Reading& reading) {
  if (json.is_int64()) {
    value = json.get_int64();
    return true;
  }
  double number;
  if (!ReadNumber(number, json, reading)) return false;
  // This is 2 to the power of 63, the first double past the range. Casting such a number would be
  // undefined, so both ends are caught before. The cast cuts decimals off: -2.9 becomes -2.
  static constexpr double LIMIT = 9223372036854775808.0;
  value = number >= LIMIT    ? std::numeric_limits<std::int64_t>::max()
          : number <= -LIMIT ? std::numeric_limits<std::int64_t>::min()
                             : std::int64_t(number);
  return true;
}

bool ReadBool(bool& value, const Json& json, Reading& reading) {
  if (json.is_bool()) {
    value = json.get_bool();
    return true;
  }
  if (json.is_string()) {
    const std::string_view text(json.get_string());
    const bool isTrue = SameText(text, "true") || SameText(text, "yes") || text == "1";
    // Any other word from a server means no; authored content hears of its mistake.
    if (isTrue || SameText(text, "false") || !reading.IsHeard()) {
      value = isTrue;
      return true;
    }
  }
  double number;
  if (!ReadNumber(number, json, reading)) return false;
  value = number != 0;
  return true;
}

bool ReadText(std::string& value, const Json& json, Reading& reading) {
  if (!json.is_string() && !json.is_number() && !json.is_bool())
    return reading.Expected("a text", json), false;
  value = PlainText(json);
  return true;
}

bool ReadReference(Object*& value, const Json& json, Reading& reading, bool (*fits)(Object&),
                   const std::type_info& type) {
  std::string path;
  if (!ReadText(path, json, reading)) return false;
  value = reading.FindObject(path, fits, TypeName(type));
  return true;
}

Object* FindCopy(const Ref<Object>& original, const Copies& copies) {
  if (!original) return nullptr;
  // The copies are keyed by the address of the original.
  const auto copy = copies.find(&*original);
  return copy == copies.end() ? nullptr : copy->second;
}

std::string NamesOf(std::span<const EnumEntry> entries) {
  std::string names;
  // The comma goes before each name but the first: "Away, Even".
  for (const EnumEntry& entry : entries) names += (names.empty() ? "" : ", ") + std::string(entry.Name);
  return names;
}

void ReadArgument(const Argument& argument, bool& value) {
  // A variant holds one alternative at a time, so at most one of these tests sets the value.
  if (const auto* flag = std::get_if<bool>(&argument)) value = *flag;
  if (const auto* number = std::get_if<double>(&argument)) value = *number != 0;
  // Stricter than ReadBool: "yes" and "True" count as false here, while "2" counts as true.
  if (const auto* text = std::get_if<std::string>(&argument))
    value = *text == "true" || ParseNumber(*text).value_or(0) != 0;
}
void ReadArgument(const Argument& argument, double& value) {
  if (const auto* flag = std::get_if<bool>(&argument)) value = *flag;
  if (const auto* number = std::get_if<double>(&argument)) value = *number;
  // A text that is no number gives 0 rather than keeping the old value.
  if (const auto* text = std::get_if<std::string>(&argument)) value = ParseNumber(*text).value_or(0);
}
void ReadArgument(const Argument& argument, std::string& value) {
  if (const auto* flag = std::get_if<bool>(&argument)) value = *flag ? "true" : "false";
  if (const auto* number = std::get_if<double>(&argument)) value = PlainText(*number);
  if (const auto* text = std::get_if<std::string>(&argument)) value = *text;
}
}  // namespace Engine
