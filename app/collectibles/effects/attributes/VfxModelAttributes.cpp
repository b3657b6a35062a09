/*
 * Passes the card's model to a group of evaluators and gives the group's answer as its own. The
 * two attributes differ in the type of group they accept and in the text of their error. A reset
 * cleans the group up.
 */
#include "app/collectibles/effects/attributes/VfxModelAttributes.h"

#include "app/collectibles/fields/CollectibleModelEvaluatorGroup.h"
#include "engine/base/text/Format.h"
#include "engine/scene/ComponentTable.h"
#include "engine/scene/SceneObject.h"

namespace Corvid {

COMPONENT(VfxAttributeCollectibleModel, FIELD(propertyGroup), BASE(CollectibleVfxAttribute))
COMPONENT(VfxAttributePropertyFieldEvaluator, FIELD(propertyEvaluator), BASE(CollectibleVfxAttribute))

Task<TaskResult> VfxAttributeCollectibleModel::EvaluateAttributeAsync(VfxGroupData groupData,
                                                                      std::stop_token) {
  // A missing group is a failure and not an empty step, so EvaluateInOrder stops here and later
  // attributes don't run.
  if (!propertyGroup) co_return TaskResult{false, TypeName(*this) + " has invalid 'propertyGroup'"};
  co_return co_await propertyGroup->Evaluate(groupData->Model);
}

void VfxAttributeCollectibleModel::OnReset() {
  // Cleanup of an attribute begins with a reset, so this covers both ways of ending.
  propertyGroup.Try(&EvaluatorGroup::Cleanup);
}

Task<TaskResult> VfxAttributePropertyFieldEvaluator::EvaluateAttributeAsync(VfxGroupData groupData,
                                                                            std::stop_token) {
  if (!propertyEvaluator)
    co_return TaskResult{false, Format("No propertyEvaluator on {0}", GetObject()->GetName())};
  co_return co_await propertyEvaluator->Evaluate(groupData->Model);
}

void VfxAttributePropertyFieldEvaluator::OnReset() {
  propertyEvaluator.Try(&EvaluatorGroup::Cleanup);
}
}  // namespace Corvid
