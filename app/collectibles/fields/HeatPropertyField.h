// HeatPropertyField: takes the id of a card's heat tier, and shows its name and colour, or nothing.
#pragma once
#include "app/Corvid.h"
#include "app/collectibles/fields/PropertyField.h"

namespace Corvid {
class HeatPropertyField final : public PropertyField {
  void OnCreated() override;
  TaskResult Apply(const PropertyValue& value) override;
  void ShowTier();

  std::vector<Ref<SceneObject>> heatIndexDisplayObjects;
  Ref<Text> heatIndexDisplayText;
  Ref<Picture> heatIndexColor;

  std::string tierId;
};
}  // namespace Corvid
