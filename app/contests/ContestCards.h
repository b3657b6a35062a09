// ContestCards: the cards that lineups name, with few requests and without a word to the user.
#pragma once
#include "app/collectibles/binder/CollectibleLists.h"
#include "app/contests/ContestResultCodes.h"
#include "app/core/storage/Cache.h"
#include "app/net/NetworkUtility.h"
#include "app/net/Service.h"

namespace Corvid {
struct HoldingsChanged;

class ContestCards final : public Service<ContestCards> {
 public:
  using Ids = std::vector<std::string>;
  using Found = ServiceResult<CollectiblesById, CardsInfoResultCode>;

  ContestCards();

  // All that is asked for in one frame costs one request. Ids that the server doesn't know are left out.
  Task<Found> FetchGrouped(Ids cardIds, bool allowCaching, std::stop_token token);
  Task<Found> Fetch(Ids cardIds, bool allowCaching, std::stop_token token);
  // Keeps cards that the caller has already, so that they aren't fetched.
  void Remember(const CollectibleModels& cards);

 private:
  static constexpr unsigned CACHE_SECONDS = 600, LEAST_SECONDS_LEFT = 60, CACHE_COUNT = 100,
                            CACHE_COUNT_DELTA = 10;

  struct GroupAnswer {
    Found All;
    bool WasShared = false;
  };

  // Answers the ids that the cache lacks.
  Ids TakeFromCache(const Ids& cardIds, bool allowCaching, CollectiblesById& found);
  Task<> ExecuteGroupedGetCardsInfoRequestsAsync(NetworkUtility::Group<Ids, GroupAnswer> lookups);
  void OnHoldingsChanged(const HoldingsChanged& event);
  void ForgetAll() { cardInfoCache.Clear(); }

  Cache<std::string, std::shared_ptr<CollectibleModel>> cardInfoCache{CACHE_SECONDS, CACHE_COUNT,
                                                                      CACHE_COUNT_DELTA};
  NetworkUtility::RequestStack<Ids, GroupAnswer> getCardsInfoRequestStack;
};
}  // namespace Corvid
