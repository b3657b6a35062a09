/*
 * Parses the JSON text inside a definition into the one field that its kind adds, and hands an
 * avatar's fields to views as property values. An unreadable text is logged and leaves that field
 * empty, so the definition still exists with its id and name.
 */
#include "app/profile/customization/CustomizationDefinition.h"

#include "app/core/config/URLs.h"
#include "app/core/log/AppLog.h"
#include "engine/scene/ComponentTable.h"

namespace Corvid {
struct AvatarCustomizationDefinitionData {
  std::string Image;
};
struct UserTitleCustomizationDefinitionData {
  std::string Title;
};
RECORD(AvatarCustomizationDefinitionData, FIELD(Image, "image"))
RECORD(UserTitleCustomizationDefinitionData, FIELD(Title, "title"))
RECORD(AvatarDefinitionEvaluator, FIELD(Key), FIELD(PropertyField))
COMPONENT(AvatarDefinitionEvaluatorGroup, FIELD(evaluators), BASE(EvaluatorGroup))

AvatarCustomizationDefinition::AvatarCustomizationDefinition(CustomizationDefinitionData data)
    : CustomizationDefinition(std::move(data)) {
  // This reads the base's member Data, because the parameter has been moved from by now.
  if (const auto own = ReadJson<AvatarCustomizationDefinitionData>(Data.Data))
    image = own->Image;
  else
    AppLog::LogError("AvatarCustomizationDefinition : Failed to cast data!");
}

PropertyValue AvatarCustomizationDefinition::GetProperyFieldValue(Property key) const {
  switch (key) {
    case Property::Name:
      return GetName();
    case Property::Image:
      return URLs::GetProfileAvatarImageUrl(image);
    case Property::Image_Large:
      return URLs::GetProfileAvatarImageUrl(GetImageLarge());
  }
  // Reached only by a key that is none of the enumerators; the answer is then an empty value.
  return {};
}

UserTitleCustomizationDefinition::UserTitleCustomizationDefinition(CustomizationDefinitionData data)
    : CustomizationDefinition(std::move(data)) {
  if (const auto own = ReadJson<UserTitleCustomizationDefinitionData>(Data.Data))
    title = own->Title;
  else
    AppLog::LogError("UserTitleCustomizationDefinition : Failed to cast data!");
}
}  // namespace Corvid
