/*
 * Reads settings from a JSON file into resources, by section and key, and keeps each as text. The
 * getters find the text and leave its conversion to the SettingKind that the caller passes. Until
 * StartupAsync has loaded the file they find nothing.
 */
#include "app/services/EngagementManager.h"

#include "app/core/log/AppLog.h"
#include "engine/device/Files.h"
#include "engine/scene/ComponentTable.h"

namespace Corvid {
COMPONENT(EngagementManager)

static constexpr const char* RESOURCES_FILE = "remote.json";

// To the service all values are texts.
static std::string TextOf(const Json& value) {
  // A string is unwrapped because serialize would put it in quotes; a list becomes JSON text,
  // which TryGetConfigArray parses again.
  return value.is_string() ? std::string(value.get_string()) : serialize(value);
}

Task<bool> EngagementManager::StartupAsync() {
  if (!LoadResources()) co_return false;
  // isReady is set before the event is raised, so listeners already see IsEngagementReady as true,
  // and a second start doesn't raise it again.
  if (!std::exchange(isReady, true)) OnEngagementReady.Raise();
  co_return true;
}

bool EngagementManager::IsEngagementReady() {
  return Instance() && Instance()->isReady;
}

bool EngagementManager::LoadResources() {
  // When nothing can be read, the empty object stands in and loading succeeds without settings;
  // text that is not a JSON object makes it fail.
  const std::optional<Json> sections = ParseJson(Files::Read(RESOURCES_FILE).value_or("{}"));
  if (!sections || !sections->is_object()) {
    AppLog::LogError(fmt::format("{} is no JSON object: the built-in settings hold", RESOURCES_FILE),
                     AppLogTag::APPLOGTAG_ENGAGEMENT);
    return false;
  }
  for (const auto& [name, attributes] : sections->get_object()) {
    const std::optional<ConfigSection> section = ParseEnum<ConfigSection>(name, Case::Exact);
    if (!section || !attributes.is_object()) continue;
    for (const auto& [key, value] : attributes.get_object())
      resources[*section][std::string(key)] = TextOf(value);
  }
  return true;
}

const std::string* EngagementManager::FindAttribute(ConfigSection section, std::string_view key) const {
  const auto resource = resources.find(section);
  if (resource == resources.end()) return nullptr;
  const auto attribute = resource->second.find(key);
  return attribute == resource->second.end() ? nullptr : &attribute->second;
}

std::any EngagementManager::TryGetConfigValue(ConfigSection section, std::string_view key,
                                              const SettingKind& kind) {
  const std::string* text = FindAttribute(section, key);
  return text ? kind.Convert(*text) : std::any();
}

std::optional<SettingArray> EngagementManager::TryGetConfigArray(ConfigSection section, std::string_view key,
                                                                 const SettingKind& kind) {
  const std::string* text = FindAttribute(section, key);
  if (!text) return std::nullopt;
  if (text->empty() || SameText(*text, "null")) return SettingArray();
  // The text [1,"a"] parses as JSON and yields the elements 1 and a. A bracketed text that isn't
  // JSON, such as [red, blue], goes on to ConvertList.
  if (const std::optional<Json> list = ParseJson(*text); list && list->is_array()) {
    std::vector<std::string> elements;
    std::ranges::transform(list->get_array(), std::back_inserter(elements), TextOf);
    return kind.ConvertEach(elements);
  }
  if (text->starts_with('[')) return kind.ConvertList(*text);
  AppLog::LogError(fmt::format("Cannot convert value '{}' to type: list", *text));
  return std::nullopt;
}

std::vector<std::string> EngagementManager::GetConfigKeys(ConfigSection section) {
  // The lookup adds an empty section when none was loaded, so the result is then an empty list.
  const auto keys = resources[section] | std::views::keys;
  return {keys.begin(), keys.end()};
}
}  // namespace Corvid
