/*
 * Gets badge counts from the registered counters, caches some of them and tells listeners of the
 * results. GetRoosterCount is the one path to a counter: it uses up the kind's refresh mark,
 * answers from countMap if it may, and otherwise asks, then checks that the answer still holds.
 * RefreshActivity and SetActivity can change a count at once, while SetActivityChanged only marks
 * the kind and leaves the asking to listeners.
 */
#include "app/home/ActivityManager.h"

#include "app/account/UserChanged.h"
#include "app/core/events/GlobalEventDispatcher.h"
#include "app/crafting/CraftingEvents.h"
#include "app/home/HomeEvents.h"
#include "app/net/UserActed.h"
#include "app/rewards/wheel/ArcadeManager.h"
#include "engine/base/records/Enum.h"

namespace Corvid {
namespace {
// Kept apart from the manager, so the static methods need no instance of it.
struct Wiring : Singleton<Wiring> {
  std::map<ActivityType, ActivityManager::Counter> Counters;
  Engine::Event<ActivityType, ActivityManager::Count> CountChanged;
  Engine::Event<ActivityType> CountsUpdated;
};

// Only these counts are cached here. The other features keep theirs themselves.
bool IsCachedHere(ActivityType type) {
  using enum ActivityType;
  return type == Contests || type == Mail || type == Campaigns || type == Threads;
}

struct Counted {
  ActivityManager::Count Count;
  bool IsOwed = false;  // none has come, or an old one
};

// The task's own result must say whether a count came, so the count itself travels through the
// shared pointer.
Task<bool> Keep(Task<ActivityManager::Count> counting, std::shared_ptr<ActivityManager::Count> count) {
  *count = co_await counting.Or(ActivityManager::Count());
  co_return count->has_value();
}

// No badge is worth a popup.
Task<Counted> AskQuietly(ActivityManager::Counter counter, bool refresh, std::stop_token token) {
  // Without a counter the count is unknown but not owed, so no refetching starts.
  if (!counter) co_return Counted();
  const auto count = std::make_shared<ActivityManager::Count>();
  const bool hasCome = co_await Owed::Silently([=] { return Keep(counter(refresh, token), count); });
  co_return Counted{*count, !hasCome};
}
}  // namespace

void ActivityManager::RegisterCounter(ActivityType type, Counter counter) {
  Wiring::Instance()->Counters[type] = std::move(counter);
}

Engine::Event<ActivityType, ActivityManager::Count>& ActivityManager::ActivityCountChanged() {
  return Wiring::Instance()->CountChanged;
}

Engine::Event<ActivityType>& ActivityManager::CountsUpdated() {
  return Wiring::Instance()->CountsUpdated;
}

Task<bool> ActivityManager::StartupAsync() {
  Listen(GlobalEventDispatcher::Of<UserChanged>(), &ActivityManager::ForgetUser);
  Listen(GlobalEventDispatcher::Of<UserActed>(), &ActivityManager::OnUserActed);
  Listen(GlobalEventDispatcher::Of<CraftingClaimAvailableEvent>(),
         &ActivityManager::HandleFusionAvailableEvent);
  Listen(GlobalEventDispatcher::Of<HomeScreenLoadedEvent>(), &ActivityManager::HandleHomeScreenLoaded);
  if (const Ref<ArcadeManager> arcade = ArcadeManager::Instance())
    Listen(arcade->ticketsUpdated, &ActivityManager::UpdateEnergyCount);
  co_return true;
}

void ActivityManager::ForgetUser() {
  // Changed before anything is asked again, so that GetRoosterCount drops answers still under way
  // for the previous user.
  ++userNumber;
  countMap.clear();
  for (const ActivityType type : EnumValues<ActivityType>()) {
    ActivityCountChanged().Raise(type, 0);
    RefreshActivity(type);
  }
}

// Anything that the user does may be what a mission, a campaign or an award waits for.
void ActivityManager::OnUserActed() {
  for (const ActivityType type : {ActivityType::Missions, ActivityType::Campaigns, ActivityType::Awards})
    SetActivityChanged(type);
}

ActivityManager::Count ActivityManager::FindCount(ActivityType type) const {
  const auto found = countMap.find(type);
  return found == countMap.end() ? Count() : found->second;
}

Task<ActivityManager::Count> ActivityManager::GetRoosterCount(ActivityType type, bool refresh,
                                                              std::stop_token token) {
  // A newer request for contests takes the place of the one that runs. The others are worth finishing for
  // the cache, whoever asked.
  const std::stop_token superseded =
      type == ActivityType::Contests ? contestsRequest.Begin().Token() : std::stop_token();
  // Used up before the wait, so a mark set meanwhile stays for the next request.
  const bool wasMarked = forceRefreshActivitysMap.erase(type) > 0;
  const Count known = FindCount(type);
  if (known && !refresh && !wasMarked) co_return known;
  countMap.erase(type);

  // Both are compared after the wait: a new user voids the answer, and a count given to
  // SetActivity meanwhile replaces it.
  const int asker = userNumber, told = timesSet[type];
  const Counted answer =
      co_await AskQuietly(Wiring::Instance()->Counters[type], refresh || wasMarked, superseded);
  if (asker != userNumber || superseded.stop_requested()) co_return Count();
  if (told != timesSet[type]) co_return FindCount(type);  // newer than the answer
  const bool isOld = answer.IsOwed && answer.Count;
  // An old answer doesn't displace a known count: with 3 known and an old 2, the result is 3. With
  // nothing known, the old 2 is used.
  const Count count = isOld && known ? known : answer.Count;
  if (count && IsCachedHere(type)) countMap[type] = *count;
  // The retry comes back through this method, so a late count is cached and told in the same way.
  if (answer.IsOwed && !Owed::IsSilent())
    missingCounts[type].KeepFetching([=, this] { return CountAgain(type); });
  // Checked only after caching, so the answer is kept even when the caller has gone.
  if (token.stop_requested()) co_return Count();
  if (count) ActivityCountChanged().Raise(type, count);
  if (!count && wasMarked) forceRefreshActivitysMap.insert(type);
  co_return count;
}

Task<bool> ActivityManager::CountAgain(ActivityType type) {
  co_return (co_await GetRoosterCount(type, true)).has_value();
}

ActivityManager::Count ActivityManager::GetCachedActivityCount(ActivityType type) const {
  return forceRefreshActivitysMap.contains(type) ? FindCount(type) : Count();
}

void ActivityManager::RefreshActivity(ActivityType type, int change, bool forceRefresh) {
  if (forceRefresh) forceRefreshActivitysMap.insert(type);
  // A change needs a known count to add to: 5 with a change of -2 becomes 3, but an unknown count
  // stays unknown.
  if (const Count before = FindCount(type); before && change != 0) {
    countMap[type] = *before + change;
    // From a negative count the change is stored but not told: -1 with a change of 1 becomes 0
    // silently.
    if (*before >= 0) ActivityCountChanged().Raise(type, *before + change);
  }
  if (forceRefresh) Forget(GetRoosterCount(type, true));
}

void ActivityManager::SetActivity(ActivityType type, int count, bool forceRefresh) {
  if (forceRefresh) forceRefreshActivitysMap.insert(type);
  // Makes requests already running return this count instead of their own answer. A refresh
  // started below reads the new number, so its answer stands.
  ++timesSet[type];
  // An unknown count differs from any number, so even a first 0 is told.
  const bool isNews = FindCount(type) != count;
  countMap[type] = count;
  if (isNews) ActivityCountChanged().Raise(type, count);
  if (forceRefresh) Forget(GetRoosterCount(type, true));
}

void ActivityManager::SetActivityChanged(ActivityType type) {
  // Marked before the event, so a listener that asks at once gets past the cache.
  forceRefreshActivitysMap.insert(type);
  CountsUpdated().Raise(type);
}
}  // namespace Corvid
