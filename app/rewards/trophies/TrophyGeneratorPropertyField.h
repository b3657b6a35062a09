// TrophyGeneratorPropertyField: a binder that shows a trophy. Its value is a TrophyModel, or wraps one.
#pragma once
#include "app/Corvid.h"
#include "app/collectibles/fields/PropertyField.h"
#include "app/rewards/trophies/TrophyController.h"

namespace Corvid {
class TrophyGeneratorPropertyField : public PropertyField {
 public:
  void Cleanup() override;

 private:
  // Answers without waiting for the picture.
  TaskResult Apply(const PropertyValue& value) override;

  Ref<SceneObject> attach;
  TrophyInitializationData options;
  Ref<TrophyController> trophy;
};
}  // namespace Corvid
