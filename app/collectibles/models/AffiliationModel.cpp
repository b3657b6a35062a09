/*
 * Finds the league by the record's LeagueId, and gives null when there is no CollectibleManager.
 */
#include "app/collectibles/models/AffiliationModel.h"

#include "app/collectibles/binder/CollectibleManager.h"

namespace Corvid {
std::shared_ptr<const LeagueDTO> AffiliationModel::GetLeague() const {
  const auto store = CollectibleManager::Instance();
  return store ? store->GetLeague(dto.LeagueId) : nullptr;
}
}  // namespace Corvid
