/*
 * Turns definition records into shared models and finds them by id, with null for an unknown one.
 */
#include "app/collectibles/effects/VfxManager.h"

#include "app/collectibles/effects/data/VfxDataModel.h"

namespace Corvid {
// A replaced definition gets a new model, so whoever still holds the old pointer keeps the old
// values.
void VfxManager::Initialize(const std::vector<CollectibleVfxDefinitionDTO>& definitions) {
  for (const CollectibleVfxDefinitionDTO& definition : definitions)
    if (!definition.Id.empty())
      definitionMap[definition.Id] = std::make_shared<const CollectibleVfxDefinitionModel>(definition);
}

std::shared_ptr<const CollectibleVfxDefinitionModel> VfxManager::TryGetDefinition(
    const std::string& id) const {
  const auto found = definitionMap.find(id);
  return found == definitionMap.end() ? nullptr : found->second;
}
}  // namespace Corvid
