// ConvertUtility: a typed value out of a map that a server has filled with whatever it liked.
#pragma once
#include "app/Corvid.h"
#include "app/core/config/SettingKind.h"
#include "engine/base/OrderedMap.h"
#include "engine/base/records/Json.h"

namespace Corvid {
class ConvertUtility {
 public:
  using Values = OrderedMap<std::string, Json>;

  // Reads a value as a flag, a number, a text or an enumeration. Unset when the key is missing. Unset and
  // logged when the value has another type.
  template <class T>
  static std::optional<T> TryConvertValue(const Values& values, const std::string& key) {
    const std::any value = Convert(values, key, SETTING_KIND<T>);
    return value.has_value() ? std::optional(std::any_cast<T>(value)) : std::nullopt;
  }

 private:
  static std::any Convert(const Values& values, const std::string& key, const SettingKind& kind);
};
}  // namespace Corvid
