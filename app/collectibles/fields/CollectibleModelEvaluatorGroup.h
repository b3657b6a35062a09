// CollectibleModelEvaluatorGroup: fills a view from a card.
#pragma once
#include "app/Corvid.h"
#include "app/collectibles/fields/PropertyFieldEvaluatorGroup.h"
#include "app/collectibles/models/CollectibleModel.h"

namespace Corvid {
struct CollectibleModelEvaluator : PropertyFieldEvaluator<CollectibleProperty> {
  // Describes a value in messages, for example as "Image_FrontNormal[card-1: Ilo Marrin]".
  static std::string GeMeta(CollectibleProperty key, const IPropertyFieldModel<CollectibleProperty>& model);
};

class CollectibleModelEvaluatorGroup final
    : public PropertyFieldEvaluatorGroup<CollectibleModelEvaluator, CollectibleProperty> {};
}  // namespace Corvid
