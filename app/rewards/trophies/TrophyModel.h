// TrophyModel: a trophy for views to show, earned by somebody or only promised.
#pragma once
#include "app/Corvid.h"
#include "app/collectibles/fields/PropertyFieldEvaluatorGroup.h"
#include "app/rewards/trophies/TrophyData.h"
#include "engine/base/records/Enum.h"

namespace Corvid {
// ImageUrl is the picture's name: its address depends on the size.
BOOST_DEFINE_ENUM_CLASS(TrophyProperty, Name, ImageUrl, Date_Earned)

class TrophyModel final : public IPropertyFieldModel<TrophyProperty> {
 public:
  using Property = TrophyProperty;

  // The definition is copied out of the instance, so the getters for name and picture work alike
  // for both kinds of trophy.
  explicit TrophyModel(const TrophyInstanceData& earned)
      : instance(earned), definition(earned.TrophyDefinition) {}
  explicit TrophyModel(TrophyDefinition definition) : definition(std::move(definition)) {}

  // The id of the earned copy where there is one, so two copies of one trophy differ here but
  // share their GetDefinitionId.
  const std::string& GetId() const { return instance ? instance->Id : definition.Id; }
  const std::string& GetDefinitionId() const { return definition.Id; }
  const std::string& GetName() const { return definition.DisplayName; }
  const std::string& GetImage() const { return definition.Image; }
  bool HasInstanceData() const { return instance.has_value(); }
  // Without an instance this is when the definition was created; ask HasInstanceData before
  // showing it as a date of earning.
  DateTime GetEarnedAtDate() const { return instance ? instance->CreatedAt : definition.CreatedAt; }
  // Empty for a trophy that nobody has earned.
  std::string GetOwnerID() const { return instance ? instance->ProfileId : ""; }

  PropertyValue GetProperyFieldValue(Property key) const override;

 private:
  // Its presence is the sole mark of an earned trophy.
  std::optional<TrophyInstanceData> instance;
  TrophyDefinition definition;
};
using TrophyModels = std::vector<std::shared_ptr<TrophyModel>>;

struct TrophyModelEvaluator : PropertyFieldEvaluator<TrophyProperty> {};

class TrophyModelEvaluatorGroup final
    : public PropertyFieldEvaluatorGroup<TrophyModelEvaluator, TrophyProperty> {};
}  // namespace Corvid
