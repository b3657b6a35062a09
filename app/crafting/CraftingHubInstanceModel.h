// CraftingHubInstanceModel: the user's crafting hub, with its sets of crafts. The manager keeps it up to
// date; a screen that filters makes sets of its own from the crafts.
#pragma once
#include "app/crafting/CraftingDefinitionModel.h"

namespace Corvid {
using CraftingDefinitionModels = std::vector<std::shared_ptr<CraftingDefinitionModel>>;

class CraftingSetDefinitionModel {
 public:
  CraftingSetDefinitionModel(const CraftingSetDefinitionData& data, const CraftingProgressById& progress);

  const std::string& GetSetId() const { return setId; }
  const std::string& GetTitle() const { return title; }
  int GetOrder() const { return order; }
  std::optional<DateTime> GetExpirationDate() const { return expirationDate; }
  bool IsExpiredNow() const;

  // The crafts in the order of the set.
  const CraftingDefinitionModels& GetCraftingDefinitionModels() const { return craftingDefinitionModels; }
  // The same set with only the crafts that are wanted.
  CraftingSetDefinitionModel Filtered(
      const std::function<bool(const CraftingDefinitionModel&)>& isWanted) const;

 private:
  std::string setId, title;
  int order = 0;
  std::optional<DateTime> expirationDate;
  CraftingDefinitionModels craftingDefinitionModels;
};

class CraftingHubInstanceModel {
 public:
  using CurrentCrafts = OrderedMap<std::string, std::shared_ptr<const CurrentCraftModel>>;

  CraftingHubInstanceModel(const CraftingHubInstanceData& data, const CraftingProgressById& progress);

  // The sets in the order of the hub.
  const std::vector<CraftingSetDefinitionModel>& GetCraftingSets() const { return craftingSets; }
  // The latest run of each craft, by the craft's id.
  const CurrentCrafts& GetCurrentCraftModelDict() const { return currentCraftModelDict; }
  // Null for a craft that isn't in the hub.
  std::shared_ptr<CraftingDefinitionModel> FindCraft(const std::string& id) const;
  int GetNumClaimable() const;

  void UpdateWithCraft(const CurrentCraftData& craft);
  void RemoveCraft(const std::string& id);
  // Updates the crafts that `progress` names.
  void PopulateOwnedCounts(const CraftingProgressById& progress);

 private:
  void SetCurrentCraft(const CurrentCraftData& craft);
  void PopulateLockedStatus();

  std::vector<CraftingSetDefinitionModel> craftingSets;
  CurrentCrafts currentCraftModelDict;
};
}  // namespace Corvid
