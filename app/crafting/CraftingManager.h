// CraftingManager: holds the user's crafting hub, starts, skips and claims crafts, and tells when one is done
// or a set has ended.
//
//   if (co_await CraftingManager::Instance()->StartCraftAsync(id, cards))
//   Show(manager->GetHubInstanceModel());
//
// What fails has been told to the user. It goes to its end whatever becomes of the caller.
#pragma once
#include <set>

#include "app/core/startup/IStartupSystemAsync.h"
#include "app/crafting/CraftingHubInstanceModel.h"
#include "app/net/Owed.h"
#include "app/net/ResponseInfo.h"
#include "app/rewards/Claim.h"
#include "app/ui/utilities/Renewal.h"
#include "engine/base/Latest.h"
#include "engine/base/Singleton.h"

namespace Corvid {
class CraftingManager : public StartupSingleton<CraftingManager>, public IStartupSystemAsync {
 public:
  using Hub = std::shared_ptr<CraftingHubInstanceModel>;

  CraftingManager();
  Task<bool> StartupAsync() override;

  // Null when the call failed or was cancelled. Then the former hub stays.
  Task<Hub> GetHubFromServer(std::stop_token token = {});
  // Null before the first fetch.
  const Hub& GetHubInstanceModel() const { return hubInstanceModel; }
  // Raised when the hub was fetched without anybody having asked: a set has ended, or nobody knows what
  // became of a craft. Null when that failed: then it is raised again as soon as the hub has come.
  Engine::Event<Hub> OnRefreshExpired;

  // These answer whether the server has done what was asked.
  Task<bool> StartCraftAsync(std::string craftId, CountsById inputs);
  Task<bool> SkipCraft(std::string craftId, int cost);
  Task<bool> ClaimCraftAsync(std::string craftId);

  // Answers the last known number, unless there is none or a new one is asked for.
  Task<std::optional<int>> GetNumClaimableCrafts(bool refresh);
  // A recipe that names all of these years takes cards of any year.
  const std::set<std::string>& GetCraftingYears() const { return craftingYears; }

 private:
  enum class Failure { Reported, Quiet };

  Task<Hub> FetchHub(Failure failure, std::stop_token token = {});
  // Without `craft`, the craft with this id has been used up.
  void UpdateHub(const std::optional<CurrentCraftData>& craft, const std::string& craftId,
                 const CraftingProgressById& progress = {});
  void HubChanged();
  using CraftTest = std::function<bool(const CraftingDefinitionModel*)>;
  Task<bool> LookForCraft(std::string craftId, CraftTest isDone);
  Task<bool> IsDoneAnyway(ResponseInfo reply, std::string craftId, CraftTest isDone);
  Task<std::optional<ClaimedReward>> FetchReward(std::string craftId);
  void MarkClaimed(const CurrentCraftModel& run);

  void AwaitNextSets();
  Task<bool> RenewHub();
  Task<> AwaitClaimable(Latest::Run run);
  std::optional<DateTime> GetNearestLocalNotificationDate() const;
  void SendCraftsUpdatedEvents(DateTime endTime) const;

  Task<std::optional<int>> CountForBadge(bool refresh, std::stop_token token);
  void OnUserChanged();

  Hub hubInstanceModel;
  int changes = 0;  // counts changes to the hub by the user's crafts
  std::optional<int> craftsToClaim;
  std::set<std::string> craftingYears;
  Renewal nextSets{this};
  Owed missingHub;
  Latest localNotificationTimer;
  DateTime lastLocalNotificationTime;  // only what ends later is waited for
};
}  // namespace Corvid
