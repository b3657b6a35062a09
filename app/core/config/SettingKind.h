// SettingKind: a type that a setting can be read as, so that those who hold settings need no templates.
#pragma once
#include <any>

#include "app/Corvid.h"
#include "app/core/config/ConfigSection.h"
#include "engine/base/records/Enum.h"

namespace Corvid {
// Reads "true" or "false" in any case, digits with a sign, a decimal number, any text, or a member's exact
// name or number. False for anything else.
bool ParseSetting(std::string_view text, bool& value);
bool ParseSetting(std::string_view text, int& value);
bool ParseSetting(std::string_view text, float& value);
bool ParseSetting(std::string_view text, double& value);
bool ParseSetting(std::string_view text, std::string& value);
template <DescribedEnum E>
bool ParseSetting(std::string_view text, E& value) {
  const std::optional<E> member = ParseEnum<E>(text, Case::Exact);
  value = member.value_or(value);
  return member.has_value();
}

using SettingArray = std::vector<std::any>;

struct SettingKind {
  const std::type_info& Type;
  std::any (*Parse)(std::string_view text);  // empty when the text is none of this type

  // Both read texts as Parse does, and log a failure.
  std::any Convert(std::string_view text) const;
  std::optional<SettingArray> ConvertEach(const std::vector<std::string>& texts) const;
  // Reads a list in brackets: "[1, 2, 3]". A text without a bracket is no list.
  std::optional<SettingArray> ConvertList(std::string_view text) const;
};

template <class T>
inline constexpr SettingKind SETTING_KIND{typeid(T), [](std::string_view text) {
                                            T value{};
                                            return ParseSetting(text, value) ? std::any(value) : std::any();
                                          }};

// Adds typed reads to a `Source` that has FindValue and FindArray.
template <class Source>
class TypedSettings {
 public:
  template <class T>
  static std::optional<T> TryGet(ConfigSection section, std::string_view key) {
    const std::any value = Source::FindValue(section, key, SETTING_KIND<T>);
    return value.has_value() ? std::optional(std::any_cast<T>(value)) : std::nullopt;
  }
  template <class T>
  static T Get(ConfigSection section, std::string_view key, T defaultValue) {
    return TryGet<T>(section, key).value_or(std::move(defaultValue));
  }
  static std::string Get(ConfigSection section, std::string_view key, const char* defaultValue) {
    return Get<std::string>(section, key, defaultValue);
  }
  template <class T>
  static std::vector<T> GetArray(ConfigSection section, std::string_view key,
                                 std::vector<T> defaultValues = {}) {
    const std::optional<SettingArray> found = Source::FindArray(section, key, SETTING_KIND<T>);
    if (!found) return defaultValues;
    std::vector<T> values;
    for (const std::any& value : *found) values.push_back(std::any_cast<T>(value));
    return values;
  }
};
}  // namespace Corvid
