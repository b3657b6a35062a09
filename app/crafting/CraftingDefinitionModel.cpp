/*
 * Builds a craft's model from the server's data and works out progress, reward, remaining time and
 * remaining runs. The constructor turns the recipe into a fixed model first and then counts the
 * user's cards against it; PopulateOwnedCounts can be called again when those change. The state of
 * a run comes from the CurrentCraftModel set afterwards, and without one the methods fall back on
 * the recipe or on zero.
 */
#include "app/crafting/CraftingDefinitionModel.h"

#include "app/core/utilities/AddCounts.h"
#include "engine/base/Time.h"

namespace Corvid {
namespace {
CraftingRecipeModel RecipeOf(const CraftingRecipeData& data) {
  const CraftingRecipeRequirementData& needs = data.Requirements;
  CraftingRecipeModel recipe{data.Name,
                             Redeemable(data.Redeemable),
                             {.ParallelIds = needs.Parallels,
                              .Tags = needs.Tags,
                              .Years = needs.Years,
                              .NumRequired = needs.NumRequired}};
  for (const CountsById& cards : needs.Definition)
    for (const auto& [id, count] : cards) {
      int& needed = recipe.RecipeInputModel.CollectibleIdNumNeededDict[id];
      // The same card may stand in several entries, and its counts add up: 2 and 1 make 3 needed.
      needed = AddCounts(needed, count);
    }
  return recipe;
}

bool TakesExactCards(const CraftingRecipeInputModel& input) {
  return input.ParallelIds.empty() && input.Tags.empty() && !input.CollectibleIdNumNeededDict.empty();
}
}  // namespace

TimeSpan CurrentCraftModel::GetTimeRemaining() const {
  // With no end time this is zero, which HasEnded takes as over, so such a run in the crafting
  // state is claimable at once.
  return Data.EndsAt ? *Data.EndsAt - UtcNow() : TimeSpan();
}

CraftingDefinitionModel::CraftingDefinitionModel(CraftingDefinitionData data, int sortOrder,
                                                 const CraftingProgressData& progress,
                                                 std::optional<DateTime> end)
    : Data(std::move(data)),
      RecipeModel(RecipeOf(Data.Recipe)),
      SortOrder(sortOrder),
      ExpirationDate(end),
      IsAutoCraft(TakesExactCards(RecipeModel.RecipeInputModel)) {
  PopulateOwnedCounts(progress);
}

const Redeemable& CraftingDefinitionModel::GetRedeemable() const {
  // A run without reward data of its own falls back on the recipe's reward.
  return currentCraftModel && currentCraftModel->Redeemable.Data ? currentCraftModel->Redeemable
                                                                 : RecipeModel.Redeemable;
}

// A recipe for one exact card shows all copies that the user has. When it takes several cards, copies count
// only as far as they are needed.
void CraftingDefinitionModel::PopulateOwnedCounts(const CraftingProgressData& owned) {
  progress = {owned.InstanceCount, RecipeModel.RecipeInputModel.NumRequired};
  ownedDefinitions.clear();
  // Exact cards are summed up from zero in the loop; for chosen cards the server's InstanceCount
  // stands, and the loop just fills ownedDefinitions.
  if (IsAutoCraft) progress = {};
  for (const auto& [id, needed] : GetRecipeDefinitions()) {
    const auto found = owned.CollectibleCounts.find(id);
    const int count = found == owned.CollectibleCounts.end() ? 0 : found->second;
    ownedDefinitions[id] = count;
    if (!IsAutoCraft) continue;
    // Needing 2 of A and 1 of B, a user with 5 of A and no B has 2 of 3: the cap keeps spare
    // copies of A from hiding the missing B. For a single card needed 3 times, 10 copies show as
    // 10 of 3.
    const int useful = GetRecipeDefinitions().size() == 1 ? count : std::min(count, needed);
    progress = {AddCounts(progress.Count, useful), AddCounts(progress.Required, needed)};
  }
}

bool CraftingDefinitionModel::IsExpiredNow() const {
  return ExpirationDate && *ExpirationDate <= UtcNow();
}

TimeSpan CraftingDefinitionModel::GetCurrentTimeRemaining() const {
  return currentCraftModel ? currentCraftModel->GetTimeRemaining() : TimeSpan();
}

int CraftingDefinitionModel::GetCurrentCraftsRemaining() const {
  return GetNumCraftsAllowed() - (currentCraftModel ? currentCraftModel->GetNumCompleted() : 0);
}

bool CraftingDefinitionModel::IsCraftUsesDepleted() const {
  // An unlimited craft has 0 runs allowed, so before its first run it would look used up without
  // the first test. A last run that waits to be claimed keeps the craft from counting as depleted.
  return !IsUnlimitedCraft() && GetCurrentCraftsRemaining() == 0 && !IsClaimable();
}

int CraftingDefinitionModel::CalculateCurrentSkipCost() const {
  return currentCraftModel ? Data.PayOffCost.Gems : 0;
}
}  // namespace Corvid
