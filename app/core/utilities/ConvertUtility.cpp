/*
 * Writes a JSON value as text that suits the wanted type, then lets that type's SettingKind parse
 * it. An empty std::any stands for a missing key as well as for a failed parse, but only the
 * latter is logged.
 */
#include "app/core/utilities/ConvertUtility.h"

#include "engine/base/TypeName.h"

namespace Corvid {
// Flags and numbers stand in for each other; a fraction is rounded where a whole number is wanted.
static std::string TextFor(const Json& value, const std::type_info& wanted) {
  if (value.is_string()) return std::string(value.get_string());
  if (!value.is_number() && !value.is_bool()) return serialize(value);
  const double number = value.is_bool() ? value.get_bool() : value.to_number<double>();
  if (wanted == typeid(bool)) return number != 0 ? "true" : "false";
  // Serializing the original keeps a flag as a word, and keeps the digits of a large whole number
  // that the double above could lose.
  if (wanted == typeid(std::string) && !value.is_double()) return serialize(value);
  // Half::Even sends 2.5 to 2 and 3.5 to 4.
  return fmt::to_string(wanted == typeid(int) ? Round(number, 0, Half::Even) : number);
}

std::any ConvertUtility::Convert(const Values& values, const std::string& key, const SettingKind& kind) {
  if (key.empty() || !values.contains(key)) return {};
  const std::string text = TextFor(values.at(key), kind.Type);
  // TryConvertValue reads this with std::any_cast, which throws unless the value holds exactly its
  // T.
  std::any value = kind.Parse(text);
  if (!value.has_value())
    Log(LogLevel::Error,
        fmt::format(
            "CollectibleVfxDefinitionModel.TryGetAttributeData() key={0} type={1} val={2} exception={3}", key,
            TypeName(kind.Type), text, "it is none of this type"));
  return value;
}
}  // namespace Corvid
