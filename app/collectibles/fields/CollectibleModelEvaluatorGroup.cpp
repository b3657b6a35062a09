/*
 * Registers the evaluators that fill a view from a card, and words the description of a property
 * for messages.
 */
#include "app/collectibles/fields/CollectibleModelEvaluatorGroup.h"

#include "engine/scene/ComponentTable.h"

namespace Corvid {

RECORD(CollectibleModelEvaluator, FIELD(Key), FIELD(PropertyField))
COMPONENT(CollectibleModelEvaluatorGroup, FIELD(evaluators), BASE(EvaluatorGroup))

std::string CollectibleModelEvaluator::GeMeta(CollectibleProperty key,
                                              const IPropertyFieldModel<CollectibleProperty>& model) {
  // The pointer cast gives null for a model that isn't a card, and then the property's name alone
  // is returned.
  const auto* card = dynamic_cast<const CollectibleModel*>(&model);
  return card ? Format("{0}[{1}: {2}]", key, card->GetId(), card->GetFullName()) : EnumName(key);
}
}  // namespace Corvid
