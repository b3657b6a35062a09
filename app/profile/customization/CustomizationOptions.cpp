/*
 * Builds a definition object of the right kind for each wire record and finds them again by id,
 * kind, default flag or name. The templates in the header pass a Kind, whose Fits test runs here
 * before they cast the result statically. Lookups that find nothing log the reason and answer
 * null, while the Has methods test ids silently.
 */
#include "app/profile/customization/CustomizationOptions.h"

#include <algorithm>
#include <fmt/format.h>

#include "app/core/log/AppLog.h"
#include "engine/base/TypeName.h"
#include "engine/base/text/Text.h"

namespace Corvid {

void CustomizationOptions::Update(const std::vector<CustomizationDefinitionData>& datas) {
  for (const CustomizationDefinitionData& data : datas) {
    const std::string& type = data.CustomizationType;
    // The type text picks the class, and both title types share one. An unsupported type is logged
    // and skipped, and the rest of the list is still taken in.
    if (type == TYPE_AVATAR)
      AddOrReplaceAvatar(data);
    else if (type == TYPE_USERTITLE1 || type == TYPE_USERTITLE2)
      AddOrReplaceUserTitle(data);
    else
      AppLog::LogWarning("CustomizationOptions.Update() : unsupported customization type=" + type);
  }
}

void CustomizationOptions::AddOrReplaceAvatar(const CustomizationDefinitionData& data) {
  // A new object takes the place of the old one. Pointers handed out earlier still show the old
  // definition.
  definitions[data.Id] = std::make_shared<AvatarCustomizationDefinition>(data);
}

void CustomizationOptions::AddOrReplaceUserTitle(const CustomizationDefinitionData& data) {
  definitions[data.Id] = std::make_shared<UserTitleCustomizationDefinition>(data);
}

std::shared_ptr<CustomizationDefinition> CustomizationOptions::Find(const std::string& id,
                                                                    const Kind& kind) const {
  const auto found = definitions.find(id);
  // Get casts without a check of its own, so an entry of another kind must not leave here.
  if (found != definitions.end() && kind.Fits(*found->second)) return found->second;

  const std::string asked =
      fmt::format("CustomizationDefinitions.Get() : id={} type={}", id, TypeName(kind.Type));
  // The cases are told apart for the log: no id, an unknown id, or a known id of another kind. The
  // last is an error, the others are warnings.
  if (id.empty())
    AppLog::LogWarning("CustomizationDefinitions.Get() : id is empty!");
  else if (found == definitions.end())
    AppLog::LogWarning(asked + " not found!");
  else
    AppLog::LogError(asked + " failed type cast! e=its type is " + found->second->GetCustomizationType());
  return nullptr;
}

std::shared_ptr<CustomizationDefinition> CustomizationOptions::FindDefault(const Kind& kind) const {
  // If several fit, the first in the stored order is taken.
  for (const auto& [id, definition] : definitions)
    if (definition->IsDefault() && kind.Fits(*definition)) return definition;
  AppLog::LogWarning(
      fmt::format("CustomizationDefinitions.GetDefault() : type={} not found!", TypeName(kind.Type)));
  return nullptr;
}

std::vector<std::string> CustomizationOptions::IdsOf(const Kind& kind, const std::string& filter) const {
  std::vector<std::string> ids;
  // The name is the one that GetName gives, so a definition without a name is found by "AVATAR".
  // An empty filter lets all of the kind through.
  for (const auto& [id, definition] : definitions)
    if (kind.Fits(*definition) && (filter.empty() || Contains(definition->GetName(), filter)))
      ids.push_back(id);
  return ids;
}

bool CustomizationOptions::HasCustomizationsDefinitions(const std::vector<std::string>& ids) const {
  // True for an empty list.
  return std::ranges::all_of(ids, [this](const std::string& id) { return HasCustomizationDefinition(id); });
}

bool CustomizationOptions::HasCustomizationsDefinitions(const CustomizationIds& idsByType) const {
  // Only the ids are looked up. The type they are listed under isn't compared with the
  // definition's.
  return std::ranges::all_of(
      idsByType, [this](const auto& entry) { return HasCustomizationsDefinitions(entry.second); });
}
}  // namespace Corvid
