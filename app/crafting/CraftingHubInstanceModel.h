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

  // In their order.
  const CraftingDefinitionModels& GetCraftingDefinitionModels() const { return craftingDefinitionModels; }
  // The same set with only those crafts.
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

  // In their order.
  const std::vector<CraftingSetDefinitionModel>& GetCraftingSets() const { return craftingSets; }
  // By the craft's id.
  const CurrentCrafts& GetCurrentCraftModelDict() const { return currentCraftModelDict; }
  // Null for one that isn't there.
  std::shared_ptr<CraftingDefinitionModel> FindCraft(const std::string& id) const;
  int GetNumClaimable() const;

  void UpdateWithCraft(const CurrentCraftData& craft);
  void RemoveCraft(const std::string& id);
  // Of the crafts that are named there.
  void PopulateOwnedCounts(const CraftingProgressById& progress);

 private:
  void SetCurrentCraft(const CurrentCraftData& craft);
  void PopulateLockedStatus();

  std::vector<CraftingSetDefinitionModel> craftingSets;
  CurrentCrafts currentCraftModelDict;
};
}  // namespace Corvid
