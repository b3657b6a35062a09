// ActivityManager: one badge count for each kind of activity. It counts nothing itself: each feature
// registers its counter, and tells when its count has changed.
#pragma once
#include <map>
#include <set>

#include "app/Corvid.h"
#include "app/core/settings/ActivityType.h"
#include "app/core/startup/IStartupSystemAsync.h"
#include "app/net/Owed.h"
#include "engine/base/Latest.h"
#include "engine/base/Singleton.h"

namespace Corvid {
class ActivityManager : public StartupSingleton<ActivityManager>, public IStartupSystemAsync {
 public:
  using Count = std::optional<int>;  // unset: not known
  using Counter = Handler<Task<Count>(bool refresh, std::stop_token token)>;

  // Features and badges exist before this manager starts, so these three work from the first moment.
  static void RegisterCounter(ActivityType type, Counter counter);
  static Engine::Event<ActivityType, Count>& ActivityCountChanged();
  static Engine::Event<ActivityType>& CountsUpdated();  // a count is stale: who shows it asks again

  Task<bool> StartupAsync() override;

  // A count that doesn't come is told to all badges as soon as it does.
  Task<Count> GetRoosterCount(ActivityType type, bool refresh = false, std::stop_token token = {});
  // The count is only answered while the kind is marked for a refresh.
  Count GetCachedActivityCount(ActivityType type) const;
  void RefreshActivity(ActivityType type, int change = 0, bool forceRefresh = true);
  void SetActivity(ActivityType type, int count, bool forceRefresh = false);
  void SetActivityChanged(ActivityType type);

 private:
  Count FindCount(ActivityType type) const;
  Task<bool> CountAgain(ActivityType type);
  void ForgetUser();
  void OnUserActed();
  void HandleFusionAvailableEvent() { SetActivityChanged(ActivityType::Crafting); }
  void HandleHomeScreenLoaded() { SetActivityChanged(ActivityType::Contests); }
  // The arcade knows the new count, so nothing is fetched: a fetch would change the tickets again.
  void UpdateEnergyCount() { CountsUpdated().Raise(ActivityType::Spin); }

  std::map<ActivityType, int> countMap, timesSet;
  std::set<ActivityType> forceRefreshActivitysMap;  // the next request for one of these goes to its feature
  std::map<ActivityType, Owed> missingCounts;
  Latest contestsRequest;
  int userNumber = 0;  // changes with each user who signs in
};
}  // namespace Corvid
