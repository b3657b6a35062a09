/*
 * Gives views the names and counts of a variant's progress by property key, so that they can bind
 * to a key instead of a getter. The values come from the model's getters, and a key without a case
 * yields an empty value.
 */
#include "app/collectibles/sets/VariantProgressModel.h"

#include "app/collectibles/sets/SetModel.h"
#include "app/ui/sequences/ProgressValue.h"
#include "engine/scene/ComponentTable.h"

namespace Corvid {
RECORD(VariantProgressModelEvaluator, FIELD(Key), FIELD(PropertyField))
COMPONENT(VariantProgressModelEvaluatorGroup, FIELD(evaluators), BASE(EvaluatorGroup))

PropertyValue VariantProgressModel::GetProperyFieldValue(Property key) const {
  using enum Property;
  // clang-format off
  switch (key) {
    case Name_Set: return GetSetName();
    case Name_Wave: return GetWaveName();
    case Name_Variant: return GetVariantName();
    // The variant is named within its wave first, and that result within the set.
    case Name_SetWaveVariant: return NameWithin(GetSetName(), NameWithin(GetWaveName(), GetVariantName()));
    case Name_WaveVariant: return NameWithin(GetWaveName(), GetVariantName());
    case Progress_Complete: return IsComplete();
    case Progress_Previous: return previousOwnedCount;
    case Progress_Current: return GetCurrentOwnedCount();
    case Progress_Total: return GetTotalCount();
    case Progress_Change: return GetProgressChange();
    // The total goes first: 3 owned before and 5 now, out of 10, gives {10, 5, 3}.
    case Progress_OverTime: return ProgressValue{GetTotalCount(), GetCurrentOwnedCount(), previousOwnedCount};
  }
  // clang-format on
  return {};
}
}  // namespace Corvid
