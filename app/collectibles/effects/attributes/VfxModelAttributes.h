// The attributes that let binders fill an effect from its card, until they are reset.
#pragma once
#include "app/Corvid.h"
#include "app/collectibles/effects/attributes/CollectibleVfxAttribute.h"

namespace Corvid {
class CollectibleModelEvaluatorGroup;
class EvaluatorGroup;

class VfxAttributeCollectibleModel final : public CollectibleVfxAttribute {
  Task<TaskResult> EvaluateAttributeAsync(VfxGroupData groupData, std::stop_token token) override;
  void OnReset() override;

  Ref<CollectibleModelEvaluatorGroup> propertyGroup;
};

// Fills an effect through a group with any keys.
class VfxAttributePropertyFieldEvaluator final : public CollectibleVfxAttribute {
  Task<TaskResult> EvaluateAttributeAsync(VfxGroupData groupData, std::stop_token token) override;
  void OnReset() override;

  Ref<EvaluatorGroup> propertyEvaluator;
};
}  // namespace Corvid
