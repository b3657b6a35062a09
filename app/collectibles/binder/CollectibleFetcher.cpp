/*
 * Fetches cards by id, from a screen's cache where possible and from the server for the rest.
 * Fetch splits the ids into a Stock, requests what is missing, stores the answer and merges both
 * in the order asked for. FetchGrouped does the same for the signed-in user, but joins the
 * requests of one frame into a single call. Events about grants, crafts, trades and flags drop or
 * update cached cards. The evictions counter links the two sides: an answer requested before an
 * eviction is not stored after it.
 */
#include "app/collectibles/binder/CollectibleFetcher.h"

#include <unordered_set>

#include "app/account/UserChanged.h"
#include "app/collectibles/binder/CollectibleCache.h"
#include "app/collectibles/binder/CollectibleEvents.h"
#include "app/collectibles/binder/CollectibleManager.h"
#include "app/collectibles/binder/CollectibleService.h"
#include "app/collectibles/models/CollectibleModel.h"
#include "app/core/events/GlobalEventDispatcher.h"
#include "app/core/log/AppLog.h"
#include "app/crafting/CraftingDefinitionModel.h"
#include "app/crafting/CraftingEvents.h"
#include "app/net/Owed.h"
#include "app/profile/ProfileManager.h"
#include "app/rewards/RedemptionEvents.h"

namespace Corvid {
namespace {
using Ids = CollectibleFetcher::Ids;

// A card that would expire while it is on screen is fetched anew.
constexpr double LEAST_SECONDS_LEFT = 60;

// An empty list counts as a failure, not as an empty result: it is logged, and the callers return
// nullopt.
bool HasIds(const Ids& ids) {
  if (ids.empty())
    AppLog::LogError("CollectibleManager failed to fetch collectibles because 'collectibleIdList' is null");
  return !ids.empty();
}

// The order of the ids holds if the query says so, or if its first sort consists of the
// ordered-ids key alone, ascending. The same key descending is left to the server.
bool KeepsOrder(const CollectibleIdQuery& query) {
  if (query.KeepOrder) return true;
  if (query.Sorts.empty() || query.Sorts.front().size() != 1) return false;
  const auto& [field, ascending] = query.Sorts.front().front();
  return field == CollectibleService::ORDERED_IDS_SORT_KEY && ascending == Json(true);
}

bool IsPaged(const CollectibleIdQuery& query, const Ids& ids) {
  // PageCount is the number of cards on a page. With 10 to a page, 10 ids on page 1 need no
  // paging, while 11 do.
  return query.PageCount > 0 && (query.Page > 1 || std::cmp_less(query.PageCount, ids.size()));
}

// Whether only the server can tell which cards are meant, or their order.
bool IsForServerToChoose(const CollectibleIdQuery& query, const Ids& ids, bool hasCache) {
  if (!query.Search.empty() || !query.Filter.empty()) return true;
  if (KeepsOrder(query)) return false;
  // Without a kept order, the ids don't tell which cards belong to a page, so a cache can't cut
  // it. Without a cache the query goes to the server with its paging anyway.
  return !query.Sorts.empty() || (hasCache && IsPaged(query, ids));
}

Ids PageOf(const Ids& ids, const CollectibleIdQuery& query) {
  // Needs a positive PageCount. Of 25 ids with 10 to a page, page 3 takes 20 up to 25, and page 4
  // is empty because both ends are held at 25. A page below 1 counts as the first.
  const size_t first = std::min(ids.size(), size_t(query.PageCount) * size_t(std::max(query.Page, 1) - 1));
  const size_t end = std::min(ids.size(), first + size_t(query.PageCount));
  return {ids.begin() + std::ptrdiff_t(first), ids.begin() + std::ptrdiff_t(end)};
}

// A stock is what a cache has of some ids, and what it lacks. It is taken before a request, since storing the
// answer may push older cards out.
struct Stock {
  // Without a cache each non-empty id is missing. Empty ids are dropped and so never requested.
  Stock(const Ids& ids, const std::shared_ptr<CollectibleCache>& cache, const std::string& prefix) {
    for (const std::string& id : ids) {
      if (id.empty()) continue;
      if (const auto card = cache ? cache->TryGetValue(prefix + id, LEAST_SECONDS_LEFT) : std::nullopt)
        Cached.try_emplace(id, *card);
      else
        Missing.push_back(id);
    }
  }

  // Fetched cards come before cached ones, as try_emplace keeps the first it gets. Ids found in
  // neither are left out, so the result may be shorter than the list.
  CollectiblesById InOrderOf(const Ids& ids, const CollectiblesById& fetched = {}) const {
    CollectiblesById cards;
    for (const std::string& id : ids)
      for (const CollectiblesById* source : {&fetched, &Cached})
        if (const auto found = source->find(id); found != source->end()) cards.try_emplace(id, found->second);
    return cards;
  }

  CollectiblesById Cached;
  Ids Missing;
};

CollectiblesById ModelsById(const CollectibleBinderData& data, const std::string& owner) {
  CollectiblesById cards;
  for (const auto& card : CollectibleManager::CreateCollectibleModelsFromData(data.Collectibles, owner))
    if (!card->GetId().empty()) cards.try_emplace(card->GetId(), card);
  return cards;
}

// The cache grows with a large answer, which would else be trimmed away as it arrives.
void Store(CollectibleCache& cache, const std::string& prefix, const CollectiblesById& cards) {
  // The limit is only ever raised here: an answer of 250 cards lifts a limit of 200 to 250.
  if (const auto most = cache.GetMaxCount(); most && *most < cards.size())
    cache.SetMaxCount(unsigned(cards.size()));
  for (const auto& [id, card] : cards) cache.Add(prefix + id, card);
}
}  // namespace

CollectibleFetcher::CollectibleFetcher() {
  Listen(GlobalEventDispatcher::Of<RedemptionAcquiredEvent>(), &CollectibleFetcher::OnRedemptionAcquired);
  Listen(GlobalEventDispatcher::Of<CraftingStartedEvent>(), &CollectibleFetcher::OnCraftingStarted);
  Listen(GlobalEventDispatcher::Of<HoldingsChanged>(), &CollectibleFetcher::OnHoldingsChanged);
  // Bare ids stand for whoever is signed in, so after a change of user they would point to the
  // previous user's cards.
  Listen(GlobalEventDispatcher::Of<UserChanged>(), &CollectibleFetcher::ForgetAll);
  FollowFlag<CollectiblePropertyFavoriteUpdatedEvent>(&CollectibleModel::SetFavorited);
  FollowFlag<CollectiblePropertyLockedUpdatedEvent>(&CollectibleModel::SetLocked);
  FollowFlag<CollectiblePropertyWishlistUpdatedEvent>(&CollectibleModel::SetWishListed);
  FollowFlag<CollectiblePropertyTradelistUpdatedEvent>(&CollectibleModel::SetTradeListed);
  FollowFlag<CollectiblePropertyFlaggedUpdatedEvent>(&CollectibleModel::SetFlagged);
}

template <class TEvent>
void CollectibleFetcher::FollowFlag(void (CollectibleModel::*set)(bool)) {
  // The lookup uses the bare id, which reaches the signed-in user's cards only. The cached model
  // itself is changed, so whoever shares it sees the new flag.
  GlobalEventDispatcher::Of<TEvent>().Add(this, [this, set](const TEvent& event) {
    for (const auto& [tag, cache] : collectiblesCaches)
      if (const auto same = cache->TryGetValue(event.model.collectible->GetId()))
        ((**same).*set)(event.model.newValue);
  });
}

std::shared_ptr<CollectibleCache> CollectibleFetcher::GetCache(const CacheTag& tag) {
  // No tag means no caching. A tag's cache is made on first use.
  if (!tag) return nullptr;
  std::shared_ptr<CollectibleCache>& cache = collectiblesCaches[*tag];
  if (!cache) cache = std::make_shared<CollectibleCache>();
  return cache;
}

Task<std::optional<CountedCollectibles<CollectiblesById>>> CollectibleFetcher::Fetch(
    Ids ids, std::string profileId, CacheTag tag, std::stop_token token, CollectibleIdQuery query) {
  if (!HasIds(ids)) co_return std::nullopt;
  // Counted before the list is cut to a page, so the caller learns the size of the whole list.
  const int total = int(ids.size());
  const auto cache = GetCache(tag);
  const std::string prefix = profileId == ProfileManager::GetCurrentId() ? "" : profileId;

  const bool serverChooses = IsForServerToChoose(query, ids, cache != nullptr);
  const bool cacheServes = cache && !serverChooses;
  if (cacheServes && IsPaged(query, ids)) {
    ids = PageOf(ids, query);
    // The ids are already those of the wanted page. Asking for page 3 of the 5 ids left from 25
    // would skip past them.
    query.Page = 1;
  }
  // When the server chooses, the cache is not read, so that the search, filter or sort covers the
  // whole list.
  const Stock stock(ids, cacheServes ? cache : nullptr, prefix);
  if (stock.Missing.empty()) co_return CountedCollectibles{stock.InOrderOf(ids), total};

  const int evictionsBefore = evictions;
  const auto data = co_await CollectibleService::Instance()->GetCollectiblesByIdAndFilterAsync(
      stock.Missing, profileId, CollectibleService::BRANTLE_ID_FILTER_KEY, token, std::move(query));
  if (!data) co_return std::nullopt;
  CollectiblesById fetched = ModelsById(*data, profileId);
  // If cards were evicted during the wait, the answer may be older than the change. The caller
  // still gets it, but it isn't cached.
  if (cache && evictions == evictionsBefore) Store(*cache, prefix, fetched);
  // Here the server's selection and its total hold; the order of the ids says nothing about them.
  if (serverChooses) co_return CountedCollectibles{std::move(fetched), data->TotalCount};
  co_return CountedCollectibles{stock.InOrderOf(ids, fetched), total};
}

Task<std::optional<CollectiblesById>> CollectibleFetcher::FetchGrouped(Ids ids, CacheTag tag,
                                                                       std::stop_token token) {
  if (!HasIds(ids)) co_return std::nullopt;
  const auto cache = tag && !tag->empty() ? GetCache(tag) : nullptr;
  const Stock stock(ids, cache, "");
  if (stock.Missing.empty()) co_return stock.InOrderOf(ids);

  const std::string profileId = ProfileManager::GetCurrentId();
  const int evictionsBefore = evictions;
  const GroupAnswer answer = co_await JoinGroup(stock.Missing, profileId);
  // The token is checked only after the shared request, which runs without it: one caller giving
  // up must not cancel the others.
  if (token.stop_requested()) co_return std::nullopt;
  if (answer.Cards) {
    // The shared answer is stored whole, including cards that only other callers asked for.
    if (cache && evictions == evictionsBefore) Store(*cache, "", *answer.Cards);
    co_return stock.InOrderOf(ids, *answer.Cards);
  }
  // The request was shared, so somebody else's id may have spoilt it: these ids get another one of their own.
  if (!answer.WasShared) co_return std::nullopt;
  // All ids are passed again, not just the missing ones, because Fetch consults the cache itself.
  auto alone = co_await Fetch(ids, profileId, tag, token, {});
  if (!alone) co_return std::nullopt;
  co_return std::move(alone->Collectibles);
}

// Queues the ids until the end of the frame and waits for the group's answer. The group is handed
// one callback per request, which completes the wait of its caller.
Task<CollectibleFetcher::GroupAnswer> CollectibleFetcher::JoinGroup(Ids missing, std::string profileId) {
  const auto answer = std::make_shared<Completion<GroupAnswer>>(this, GroupAnswer());
  NetworkUtility::GroupAndExecuteAtEndOfFrame(
      this, std::move(missing), getCollectiblesRequestStack, &NetworkUtility::CheckIdListIncluded,
      [self = Ref(this), profileId](Group requests) {
        const auto execute = [=] {
          return self->ExecuteGroupedGetCollectiblesRequestsAsync(requests, profileId);
        };
        // A shared failure is none yet: everybody asks once more by themselves.
        Forget(requests.size() > 1 ? Owed::Silently(execute) : execute());
      },
      [answer](GroupAnswer given) { answer->Complete(std::move(given)); });
  return answer->Answer();
}

Task<bool> CollectibleFetcher::ExecuteGroupedGetCollectiblesRequestsAsync(Group requests,
                                                                          std::string profileId) {
  // Ids wanted by several callers are sent once, in the order first seen: a, b and b, c become a,
  // b, c.
  Ids ids;
  std::unordered_set<std::string> seen;
  for (const auto& [missing, complete] : requests)
    for (const std::string& id : missing)
      if (seen.insert(id).second) ids.push_back(id);

  // No tag is passed, since the callers may use different caches; each stores the answer in its
  // own.
  auto result = co_await Fetch(std::move(ids), profileId, std::nullopt, {}, {});
  GroupAnswer answer{.WasShared = requests.size() > 1};
  if (result) answer.Cards = std::make_shared<const CollectiblesById>(std::move(result->Collectibles));
  // Every request is completed after a failure too, as its caller is waiting for this call.
  for (const auto& [missing, complete] : requests) complete(answer);
  co_return answer.Cards != nullptr;
}

void CollectibleFetcher::OnRedemptionAcquired(const RedemptionAcquiredEvent& event) {
  Ids granted;
  for (const auto& card : event.Collectibles)
    if (card) granted.push_back(card->GetId());
  // If no card was given, the list is empty and nothing is dropped, unlike in OnHoldingsChanged,
  // where an empty list means any card.
  RemoveCollectiblesFromCache(granted);
}

void CollectibleFetcher::OnCraftingStarted(const CraftingStartedEvent& event) {
  if (!event.craftModelData) return;
  Ids consumed;
  // The inputs are dropped whatever number of them the recipe needs, as their counts are about to
  // change.
  for (const auto& [id, needed] :
       event.craftModelData->RecipeModel.RecipeInputModel.CollectibleIdNumNeededDict)
    consumed.push_back(id);
  RemoveCollectiblesFromCache(consumed);
}

void CollectibleFetcher::OnHoldingsChanged(const HoldingsChanged& event) {
  if (event.CardIds.empty()) return ForgetAll();
  RemoveCollectiblesFromCache(event.CardIds);
}

void CollectibleFetcher::ForgetAll() {
  // Clearing alone would not be enough: a request under way could put old cards back.
  ++evictions;
  for (const auto& [tag, cache] : collectiblesCaches) cache->Clear();
}

// Only the signed-in user's cards leave the caches: those of others have a prefix before their ids.
void CollectibleFetcher::RemoveCollectiblesFromCache(const Ids& collectibles) {
  // Counted even if no cache holds the cards, since they may be in an answer still on its way. One
  // eviction keeps the whole of such an answer out.
  if (!collectibles.empty()) ++evictions;
  for (const auto& [tag, cache] : collectiblesCaches)
    for (const std::string& id : collectibles) cache->Remove(id);
}
}  // namespace Corvid
