// SerializableEnum: a member of an enumeration that is stored and sent as its name in lower case. Ready for
// choices that are stored by name.
#pragma once
#include "app/Corvid.h"
#include "engine/base/records/Enum.h"
#include "engine/base/records/Reading.h"

namespace Corvid {
void ReportUnknownMember(std::string_view name, const std::type_info& enumeration);

template <DescribedEnum T>
struct SerializableEnum {
  T EnumValue{};

  SerializableEnum() = default;
  SerializableEnum(T value) : EnumValue(value) {}
  explicit SerializableEnum(std::string_view name) : EnumValue(FromStr(name)) {}
  operator T() const { return EnumValue; }
  std::string ToString() const { return ToLower(EnumName(EnumValue)); }

  // Reads a name in any case. An unknown name is reported, and gives the lowest member that isn't negative.
  static T FromStr(std::string_view str) {
    if (const std::optional<T> member = ParseEnum<T>(str)) return *member;
    ReportUnknownMember(str, typeid(T));
    return std::ranges::min(EnumValues<T>(), {}, [](T member) { return std::uint64_t(member); });
  }

  friend void ReadValue(SerializableEnum& value, const Json& json, Reading& reading) {
    if (!json.is_string()) return reading.Expected("a name", json);
    value.EnumValue = FromStr(json.get_string());
  }
  friend void WriteValue(const SerializableEnum& value, Json& json) { json = value.ToString(); }
};
}  // namespace Corvid
