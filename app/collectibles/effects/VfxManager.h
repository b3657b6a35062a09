// VfxManager: the effect definitions of the binder context, by id.
#pragma once
#include <unordered_map>

#include "app/Corvid.h"
#include "app/collectibles/effects/VfxRecords.h"
#include "engine/base/Singleton.h"

namespace Corvid {
class CollectibleVfxDefinitionModel;

class VfxManager : public Singleton<VfxManager> {
 public:
  // Adds definitions, or replaces those with the same id. All others that came earlier stay.
  void Initialize(const std::vector<CollectibleVfxDefinitionDTO>& definitions);
  std::shared_ptr<const CollectibleVfxDefinitionModel> TryGetDefinition(const std::string& id) const;

 private:
  std::unordered_map<std::string, std::shared_ptr<const CollectibleVfxDefinitionModel>> definitionMap;
};
}  // namespace Corvid
