// CustomizationDefinition and its two kinds: an avatar, or a title, that a profile may wear.
#pragma once
#include "app/Corvid.h"
#include "app/collectibles/fields/PropertyFieldEvaluatorGroup.h"
#include "app/profile/customization/CustomizationData.h"
#include "engine/base/records/Enum.h"

namespace Corvid {
// Wraps a wire record with the questions that both kinds share. CustomizationOptions holds the
// kinds through pointers to this class and tells them apart by dynamic_cast.
class CustomizationDefinition {
 public:
  static constexpr char LOCKED_VISIBILITY_HIDDEN[] = "hidden", LOCKED_VISIBILITY_DISABLED[] = "disabled",
                        LOCKED_VISIBILITY_UNKNOWN[] = "unknown";
  static constexpr char ACQUISITION_IMMEDIATE[] = "immediate", ACQUISITION_UNLOCK[] = "unlock";

  explicit CustomizationDefinition(CustomizationDefinitionData data) : Data(std::move(data)) {}
  // Virtual functions are also what lets dynamic_cast tell the kinds apart.
  virtual ~CustomizationDefinition() = default;

  // A changed definition is a new object in CustomizationOptions. Whoever holds this one keeps
  // reading the same values.
  const CustomizationDefinitionData Data;

  const std::string& GetId() const { return Data.Id; }
  std::string GetName() const { return Data.Name.empty() ? "AVATAR" : Data.Name; }
  const std::string& GetCustomizationType() const { return Data.CustomizationType; }
  bool IsDefault() const { return Data.IsDefault; }
  // Any other text, also an empty one, counts as not needing an unlock.
  bool RequiresUnlock() const { return Data.Acquisition == ACQUISITION_UNLOCK; }
  // How this is shown while it is locked.
  const std::string& GetLockedVisibility() const { return Data.LockedVisibility; }
  // True for "hidden" alone; "disabled", "unknown" and an empty text all give false.
  bool IsHidden() const { return Data.LockedVisibility == LOCKED_VISIBILITY_HIDDEN; }
};

// What views can show of an avatar: its name, and the addresses of its pictures.
BOOST_DEFINE_ENUM_CLASS(AvatarProperty, Name, Image, Image_Large)

class AvatarCustomizationDefinition final : public CustomizationDefinition,
                                            public IPropertyFieldModel<AvatarProperty> {
 public:
  using Property = AvatarProperty;
  static constexpr char LARGE_IMAGE_SUFFIX[] = "_lg";

  explicit AvatarCustomizationDefinition(CustomizationDefinitionData data);

  const std::string& GetImage() const { return image; }
  // With the image "fox" this gives "fox_lg". Without an image it stays empty, so that no bare
  // "_lg" is taken for a picture.
  std::string GetImageLarge() const { return image.empty() ? "" : image + LARGE_IMAGE_SUFFIX; }
  PropertyValue GetProperyFieldValue(Property key) const override;

 private:
  // The picture's name as it came, from which GetProperyFieldValue makes addresses. Empty when
  // Data couldn't be read.
  std::string image;
};

class UserTitleCustomizationDefinition final : public CustomizationDefinition {
 public:
  explicit UserTitleCustomizationDefinition(CustomizationDefinitionData data);

  const std::string& GetTitle() const { return title; }

 private:
  std::string title;
};

struct AvatarDefinitionEvaluator : PropertyFieldEvaluator<AvatarProperty> {};

class AvatarDefinitionEvaluatorGroup final
    : public PropertyFieldEvaluatorGroup<AvatarDefinitionEvaluator, AvatarProperty> {};
}  // namespace Corvid
