// CollectibleFetcher: the side of the store that turns ids into cards, with as few requests as it can.
// Features reach it through CollectibleManager, whose header says what its operations promise.
#pragma once
#include <map>

#include "app/Corvid.h"
#include "app/collectibles/binder/CollectibleFindRequest.h"
#include "app/collectibles/binder/CollectibleLists.h"
#include "app/net/NetworkUtility.h"
#include "engine/base/Singleton.h"

namespace Corvid {
class CollectibleCache;
struct CraftingStartedEvent;
struct HoldingsChanged;
struct RedemptionAcquiredEvent;

class CollectibleFetcher : public Singleton<CollectibleFetcher> {
 public:
  using Ids = std::vector<std::string>;
  using CacheTag = std::optional<std::string>;

  CollectibleFetcher();

  std::shared_ptr<CollectibleCache> GetCache(const CacheTag& tag);
  Task<std::optional<CountedCollectibles<CollectiblesById>>> Fetch(Ids ids, std::string profileId,
                                                                   CacheTag tag, std::stop_token token,
                                                                   CollectibleIdQuery query);
  Task<std::optional<CollectiblesById>> FetchGrouped(Ids ids, CacheTag tag, std::stop_token token);

 private:
  // The requests of one frame form a group.
  // Each names the ids that it lacks, and is told what came for all of them.
  struct GroupAnswer {
    std::shared_ptr<const CollectiblesById> Cards;  // null after a failure
    bool WasShared = false;
  };
  using Group = NetworkUtility::Group<Ids, GroupAnswer>;

  Task<GroupAnswer> JoinGroup(Ids missing, std::string profileId);
  Task<bool> ExecuteGroupedGetCollectiblesRequestsAsync(Group requests, std::string profileId);

  void OnRedemptionAcquired(const RedemptionAcquiredEvent& event);
  void OnCraftingStarted(const CraftingStartedEvent& event);
  void OnHoldingsChanged(const HoldingsChanged& event);
  void ForgetAll();
  // Sets a changed flag on the cached card too: the card that was changed is often another copy of it.
  template <class TEvent>
  void FollowFlag(void (CollectibleModel::*set)(bool));
  void RemoveCollectiblesFromCache(const Ids& collectibles);

  std::map<std::string, std::shared_ptr<CollectibleCache>> collectiblesCaches;
  NetworkUtility::RequestStack<Ids, GroupAnswer> getCollectiblesRequestStack;
  // Counts how often cards were dropped: an answer that was under way meanwhile may
  // be out of date, and isn't kept.
  int evictions = 0;
};
}  // namespace Corvid
