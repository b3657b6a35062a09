/*
 * Builds the hub from the server's data and keeps its crafts, runs and locks in step. The
 * constructor sorts the sets, then attaches the runs, then works out the locks, which depend on
 * the runs. A run is held both in the dictionary and by its craft, and SetCurrentCraft writes
 * both. Changes to runs end with PopulateLockedStatus, as one craft's progress can open another.
 */
#include "app/crafting/CraftingHubInstanceModel.h"

#include "engine/base/Time.h"

namespace Corvid {
// The value is returned as a copy. A fallback of `{}` gives a null pointer where the map holds
// shared pointers.
template <class T>
static T FindOr(const OrderedMap<std::string, T>& map, const std::string& key, T fallback) {
  const auto found = map.find(key);
  return found == map.end() ? std::move(fallback) : found->second;
}

// ---- A set

CraftingSetDefinitionModel::CraftingSetDefinitionModel(const CraftingSetDefinitionData& data,
                                                       const CraftingProgressById& progress)
    : setId(data.Id), title(data.Title), order(data.Order), expirationDate(data.ExpiresAt) {
  for (const CraftingDefinitionData& craft : data.Crafts) {
    // A craft that the order doesn't name goes to the end of the set.
    const int order = FindOr(data.DefinitionOrder, craft.Id, std::numeric_limits<int>::max());
    // Crafts of equal order keep the server's sequence: orders 2, 1, 2 become 1, the first 2, the
    // second 2.
    const auto place = std::ranges::upper_bound(craftingDefinitionModels, order, {},
                                                [](const auto& other) { return other->SortOrder; });
    craftingDefinitionModels.insert(place, std::make_shared<CraftingDefinitionModel>(
                                               craft, order, FindOr(progress, craft.Id, {}), data.ExpiresAt));
  }
}

bool CraftingSetDefinitionModel::IsExpiredNow() const {
  return expirationDate && *expirationDate <= UtcNow();
}

CraftingSetDefinitionModel CraftingSetDefinitionModel::Filtered(
    const std::function<bool(const CraftingDefinitionModel&)>& isWanted) const {
  // The copy shares its craft models with this set, so a later change to a craft shows in both.
  CraftingSetDefinitionModel filtered = *this;
  std::erase_if(filtered.craftingDefinitionModels, [&](const auto& craft) { return !isWanted(*craft); });
  return filtered;
}

// ---- The hub

CraftingHubInstanceModel::CraftingHubInstanceModel(const CraftingHubInstanceData& data,
                                                   const CraftingProgressById& progress) {
  for (const CraftingSetDefinitionData& set : data.CraftingSets)
    craftingSets.emplace(
        std::ranges::upper_bound(craftingSets, set.Order, {}, &CraftingSetDefinitionModel::GetOrder), set,
        progress);
  for (const CurrentCraftData& craft : data.CurrentCrafts) SetCurrentCraft(craft);
  PopulateLockedStatus();
}

std::shared_ptr<CraftingDefinitionModel> CraftingHubInstanceModel::FindCraft(const std::string& id) const {
  for (const CraftingSetDefinitionModel& set : craftingSets)
    for (const auto& craft : set.GetCraftingDefinitionModels())
      if (craft->GetId() == id) return craft;
  return nullptr;
}

int CraftingHubInstanceModel::GetNumClaimable() const {
  return int(std::ranges::count_if(currentCraftModelDict,
                                   [](const auto& craft) { return craft.second->HasEnded(); }));
}

void CraftingHubInstanceModel::SetCurrentCraft(const CurrentCraftData& craft) {
  // A new run replaces the old one and never alters it, so whoever still holds the old one can
  // compare the two.
  const auto current = std::make_shared<const CurrentCraftModel>(craft);
  currentCraftModelDict[craft.Id] = current;
  for (const CraftingSetDefinitionModel& set : craftingSets)
    for (const auto& definition : set.GetCraftingDefinitionModels())
      if (definition->GetId() == craft.Id) definition->SetCurrentCraft(current);
}

void CraftingHubInstanceModel::UpdateWithCraft(const CurrentCraftData& craft) {
  SetCurrentCraft(craft);
  PopulateLockedStatus();
}

void CraftingHubInstanceModel::RemoveCraft(const std::string& id) {
  // The run goes along with the craft, so that it is no longer counted as claimable or waited for.
  currentCraftModelDict.erase(id);
  for (CraftingSetDefinitionModel& set : craftingSets)
    set = set.Filtered([&](const CraftingDefinitionModel& craft) { return craft.GetId() != id; });
  // A set that has lost its last craft leaves the hub too.
  std::erase_if(craftingSets, [](const auto& set) { return set.GetCraftingDefinitionModels().empty(); });
  PopulateLockedStatus();
}

void CraftingHubInstanceModel::PopulateOwnedCounts(const CraftingProgressById& progress) {
  for (const auto& [id, owned] : progress)
    if (const auto craft = FindCraft(id)) craft->PopulateOwnedCounts(owned);
}

// When a craft has several parents, the last one decides whether it is locked.
void CraftingHubInstanceModel::PopulateLockedStatus() {
  // A craft without parents isn't touched here.
  for (const CraftingSetDefinitionModel& set : craftingSets)
    for (const auto& craft : set.GetCraftingDefinitionModels())
      for (const auto& [parentId, times] : craft->GetParentCrafts()) {
        const auto parent = FindOr(currentCraftModelDict, parentId, {});
        // A parent needed 2 times and completed once keeps the craft locked, as does a parent
        // without a run. A craft that is itself running or claimable stays open regardless.
        const bool isParentDone = parent && parent->GetNumCompleted() >= times;
        craft->SetLocked(!isParentDone && !craft->IsClaimable() && !craft->IsCrafting());
      }
}
}  // namespace Corvid
