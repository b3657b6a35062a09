// RevealedCardPropertyField: takes a card, names its parallel in that one's colour, and tells how many were
// made.
#pragma once
#include "app/Corvid.h"
#include "app/collectibles/fields/PropertyField.h"

namespace Corvid {
class RevealedCardPropertyField final : public PropertyField {
  TaskResult Apply(const PropertyValue& value) override;

  Ref<Text> parallelName, edition;
};
}  // namespace Corvid
