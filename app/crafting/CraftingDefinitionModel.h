// CraftingDefinitionModel: one craft, what it takes and gives, and how far the user has come with it.
//
// Crafts end by the device's clock: one whose time has passed waits to be claimed, whatever the server said.
#pragma once
#include "app/crafting/CraftingData.h"

namespace Corvid {
// The user's latest run of a craft.
class CurrentCraftModel {
 public:
  static constexpr char STATE_NOT_STARTED[] = "not started", STATE_CRAFTING[] = "crafting",
                        STATE_CLAIMABLE[] = "claimable";

  explicit CurrentCraftModel(CurrentCraftData data) : Data(std::move(data)), Redeemable(Data.Redeemable) {}

  const CurrentCraftData Data;
  const Corvid::Redeemable Redeemable;

  const std::string& GetId() const { return Data.Id; }
  const std::string& GetState() const { return Data.State; }
  int GetNumCompleted() const { return Data.NumCompleted; }
  std::optional<DateTime> GetEndTime() const { return Data.EndsAt; }
  // These go by what the server has last said.
  bool NotStarted() const { return GetState() == STATE_NOT_STARTED; }
  bool IsCrafting() const { return GetState() == STATE_CRAFTING; }
  bool IsClaimable() const { return GetState() == STATE_CLAIMABLE; }
  // Below zero once the craft has ended.
  TimeSpan GetTimeRemaining() const;
  bool HasEnded() const { return IsClaimable() || (IsCrafting() && GetTimeRemaining() <= TimeSpan()); }
};

struct CraftingRecipeInputModel {
  std::vector<std::string> ParallelIds, Tags, Years;
  CountsById CollectibleIdNumNeededDict;  // how many of each exact card, by its id
  int NumRequired = 0;
};

struct CraftingRecipeModel {
  std::string Name;
  Corvid::Redeemable Redeemable;
  CraftingRecipeInputModel RecipeInputModel;
};

class CraftingDefinitionModel {
 public:
  struct Owned {
    int Count = 0, Required = 0;
  };

  // `end` is that of the craft's set.
  CraftingDefinitionModel(CraftingDefinitionData data, int sortOrder, const CraftingProgressData& progress,
                          std::optional<DateTime> end = {});

  const CraftingDefinitionData Data;
  const CraftingRecipeModel RecipeModel;
  const int SortOrder;
  const std::optional<DateTime> ExpirationDate;  // from then on nobody can start it
  const bool IsAutoCraft;                        // the craft takes exact cards, so there is nothing to choose

  const std::string& GetId() const { return Data.Id; }
  const std::string& GetName() const { return Data.Name; }
  bool ShowReward() const { return Data.ShowReward; }
  const CountsById& GetParentCrafts() const { return Data.ParentCrafts; }
  const CountsById& GetRecipeDefinitions() const {
    return RecipeModel.RecipeInputModel.CollectibleIdNumNeededDict;
  }
  // The reward of the present run, which may differ from the recipe's.
  const Redeemable& GetRedeemable() const;

  // ---- The cards for it

  void PopulateOwnedCounts(const CraftingProgressData& progress);
  const Owned& GetProgress() const { return progress; }
  const CountsById& GetOwnedDefinitions() const { return ownedDefinitions; }
  bool CanStartCraft() const { return progress.Count >= progress.Required; }

  // ---- Its runs

  // Null before the first run.
  const std::shared_ptr<const CurrentCraftModel>& GetCurrentCraftModel() const { return currentCraftModel; }
  void SetCurrentCraft(std::shared_ptr<const CurrentCraftModel> craft) {
    currentCraftModel = std::move(craft);
  }
  // A craft is locked until the crafts that come before it are done.
  bool IsLocked() const { return isLocked; }
  void SetLocked(bool locked) { isLocked = locked; }

  bool NotStarted() const { return !currentCraftModel || currentCraftModel->NotStarted(); }
  bool IsExpiredNow() const;
  bool IsCrafting() const {
    return currentCraftModel && currentCraftModel->IsCrafting() && !currentCraftModel->HasEnded();
  }
  bool IsClaimable() const { return currentCraftModel && currentCraftModel->HasEnded(); }
  TimeSpan GetCurrentTimeRemaining() const;

  bool IsUnlimitedCraft() const { return !Data.NumTimesAllowed; }
  int GetNumCraftsAllowed() const { return Data.NumTimesAllowed.value_or(0); }
  bool IsRepeatable() const { return GetNumCraftsAllowed() > 0; }
  int GetCurrentCraftsRemaining() const;
  bool IsCraftUsesDepleted() const;

  bool CanSkip() const { return Data.CanPayOff; }
  // In gems.
  int CalculateCurrentSkipCost() const;

 private:
  Owned progress;
  CountsById ownedDefinitions;
  std::shared_ptr<const CurrentCraftModel> currentCraftModel;
  bool isLocked = false;
};

// What the card choice is opened with.
struct SelectedCraft {
  std::shared_ptr<const CraftingDefinitionModel> Craft;

  int GetRequiredCollectibles() const { return Input().NumRequired; }
  const std::vector<std::string>& GetParallelIdList() const { return Input().ParallelIds; }
  const std::vector<std::string>& GetTags() const { return Input().Tags; }
  const std::vector<std::string>& GetYears() const { return Input().Years; }

 private:
  const CraftingRecipeInputModel& Input() const { return Craft->RecipeModel.RecipeInputModel; }
};
}  // namespace Corvid
