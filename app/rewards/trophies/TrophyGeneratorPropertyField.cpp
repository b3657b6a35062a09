/*
 * Turns a bound value into a trophy under `attach`. Each Apply replaces the trophy of the one
 * before, and Cleanup gives the last one back.
 */
#include "app/rewards/trophies/TrophyGeneratorPropertyField.h"

#include "app/rewards/trophies/TrophyFactory.h"
#include "app/rewards/trophies/TrophyModel.h"
#include "engine/scene/ComponentTable.h"
#include "engine/scene/SceneObject.h"

namespace Corvid {
COMPONENT(TrophyGeneratorPropertyField, FIELD(attach), FIELD(options))

TaskResult TrophyGeneratorPropertyField::Apply(const PropertyValue& value) {
  std::shared_ptr<TrophyModel> model = value.As<TrophyModel>();
  if (const auto wrapper = value.As<IPropertyFieldWrapper>())
    model = std::dynamic_pointer_cast<TrophyModel>(wrapper->GetWrapped());
  // Refused before anything is destroyed, so a wrong value leaves the present trophy on show.
  if (!model) return {false, "Cannot generate trophy, value is not a TrophyModel!"};

  const Ref<TrophyFactory> factory = TrophyFactory::Instance();
  factory->DestroyTrophy(trophy);
  trophy = factory->CreateTrophy(std::move(model), attach, options);
  return {true};
}

void TrophyGeneratorPropertyField::Cleanup() {
  PropertyField::Cleanup();
  // The field is emptied in the same step, so a second Cleanup or a later Apply cannot return the
  // same trophy twice.
  TrophyFactory::Instance().Try(&TrophyFactory::DestroyTrophy, std::exchange(trophy, nullptr));
}
}  // namespace Corvid
