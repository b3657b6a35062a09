// The crafting hub as the server sends it.
#pragma once
#include "app/rewards/Redeemable.h"
#include "app/store/CurrencyCostData.h"

namespace Corvid {
struct CraftingRecipeRequirementData {
  std::vector<std::string> Parallels, Tags, Years;  // a card has to have one of each list that isn't empty
  std::vector<CountsById> Definition;               // exact cards instead, with the number of each
  int NumRequired = 0;                              // cards in all, unless they are exact
};

struct CraftingRecipeData {
  std::string Name;
  std::optional<RedeemableData> Redeemable;
  CraftingRecipeRequirementData Requirements;
};

struct CraftingDefinitionData {
  std::string Id, Name;
  CraftingRecipeData Recipe;
  bool CanPayOff = false;
  CurrencyCostData PayOffCost;
  std::string PayOffMapping;
  CountsById ParentCrafts;  // what has to be crafted before, and how often
  bool ShowReward = false;
  std::optional<int> NumTimesAllowed;  // none: any number
};

struct CraftingSetDefinitionData {
  std::string Id, Title;
  int Order = 0;
  std::optional<DateTime> ExpiresAt;
  std::vector<CraftingDefinitionData> Crafts;
  CountsById DefinitionOrder;
};

struct CurrentCraftData {
  std::string Id, State;
  std::optional<DateTime> EndsAt;
  int NumCompleted = 0;
  std::optional<RedeemableData> Redeemable;
};

struct CraftingHubInstanceData {
  std::vector<CraftingSetDefinitionData> CraftingSets;
  std::vector<CurrentCraftData> CurrentCrafts;
};

// What the user has of the cards that a craft takes.
struct CraftingProgressData {
  CountsById CollectibleCounts;
  int InstanceCount = 0;
};
// The user's progress, by the ids of the crafts.
using CraftingProgressById = OrderedMap<std::string, CraftingProgressData>;
}  // namespace Corvid
