#include "app/collectibles/effects/VfxManager.h"

namespace Corvid {
void VfxManager::Initialize(const std::vector<CollectibleVfxDefinitionDTO>& definitions) {
  for (const CollectibleVfxDefinitionDTO& definition : definitions)
    if (!definition.Id.empty())
      definitionMap[definition.Id] = std::make_shared<const CollectibleVfxDefinitionDTO>(definition);
}

std::shared_ptr<const CollectibleVfxDefinitionDTO> VfxManager::TryGetDefinition(const std::string& id) const {
  const auto found = definitionMap.find(id);
  return found == definitionMap.end() ? nullptr : found->second;
}
}  // namespace Corvid
