/*
 * Looks up cards by id, first in a cache and then through CollectibleService. FetchGrouped
 * collects the lookups of one frame, ExecuteGroupedGetCardsInfoRequestsAsync joins them into a
 * single Fetch, and the answer goes back to the callers that wait for it. What arrives is cached
 * by Remember. A change of user empties the cache, and a change of holdings removes the cards
 * concerned.
 */
#include "app/contests/ContestCards.h"

#include <algorithm>

#include "app/account/UserChanged.h"
#include "app/collectibles/binder/CollectibleEvents.h"
#include "app/collectibles/binder/CollectibleManager.h"
#include "app/collectibles/binder/CollectibleService.h"
#include "app/collectibles/binder/CollectionMode.h"
#include "app/collectibles/models/CollectibleModel.h"
#include "app/contests/ContestReply.h"
#include "app/core/events/GlobalEventDispatcher.h"
#include "app/profile/ProfileManager.h"

namespace Corvid {
ContestCards::ContestCards() {
  Listen(GlobalEventDispatcher::Of<UserChanged>(), &ContestCards::ForgetAll);
  Listen(GlobalEventDispatcher::Of<HoldingsChanged>(), &ContestCards::OnHoldingsChanged);
}

void ContestCards::OnHoldingsChanged(const HoldingsChanged& event) {
  // An event without ids doesn't say which cards changed, so nothing in the cache can be kept.
  if (event.CardIds.empty()) return ForgetAll();
  for (const std::string& id : event.CardIds) cardInfoCache.Remove(id);
}

void ContestCards::Remember(const CollectibleModels& cards) {
  for (const auto& card : cards)
    if (card && !card->GetId().empty()) cardInfoCache.Add(card->GetId(), card);
}

// With a cached, the ids a, b, b and an empty one put a into found and answer just b. Without
// caching the lookup is skipped, but repeats and empty ids are still dropped.
ContestCards::Ids ContestCards::TakeFromCache(const Ids& cardIds, bool allowCaching,
                                              CollectiblesById& found) {
  Ids missing;
  for (const std::string& id : cardIds) {
    const auto cached = allowCaching ? cardInfoCache.TryGetValue(id, LEAST_SECONDS_LEFT) : std::nullopt;
    if (cached)
      found[id] = *cached;
    else if (!id.empty() && std::ranges::count(missing, id) == 0)
      missing.push_back(id);
  }
  return missing;
}

Task<ContestCards::Found> ContestCards::Fetch(Ids cardIds, bool allowCaching, std::stop_token token) {
  using enum CardsInfoResultCode;
  if (cardIds.empty()) co_return Found{{}, NOT_EXISTS, "Invalid request data"};
  ContestOperation operation("GetCardsInfo");
  Found found{{}, SUCCESS};
  const Ids missing = TakeFromCache(cardIds, allowCaching, found.Value);
  if (missing.empty()) co_return found;

  CollectibleFindRequest request;
  request.PageCount = int(missing.size());
  request.ProfileId = ProfileManager::GetCurrentId();
  request.Mode = CollectionMode::ALL_CARDS;
  request.AddFilter(CollectibleService::BRANTLE_ID_FILTER_KEY, missing);
  const auto reply = co_await CollectibleService::Instance()->FetchCollectiblesAsync(request, token);
  if (!reply)
    co_return Refused<Found>(reply, fmt::format("Failed to get info for cards with following ID: '{}': ",
                                                fmt::join(missing, ", ")));

  const CollectibleModels cards =
      CollectibleManager::CreateCollectibleModelsFromData(reply.Data->Collectibles, request.ProfileId);
  // The user may have changed during the wait. That empties the cache, and cards of the former
  // user mustn't get back into it. The caller still receives them.
  if (ProfileManager::GetCurrentId() == request.ProfileId) Remember(cards);
  for (const auto& card : cards) found.Value[card->GetId()] = card;
  co_return operation.Succeeded(std::move(found));
}

Task<ContestCards::Found> ContestCards::FetchGrouped(Ids cardIds, bool allowCaching, std::stop_token token) {
  using enum CardsInfoResultCode;
  Found found{{}, SUCCESS};
  const Ids missing = TakeFromCache(cardIds, allowCaching, found.Value);
  // Nothing is left to ask for, so Fetch answers from the cache, or with NOT_EXISTS if the list
  // was empty.
  if (missing.empty()) co_return co_await Fetch(std::move(cardIds), allowCaching, std::move(token));

  const auto answered = std::make_shared<Completion<GroupAnswer>>(this);
  NetworkUtility::GroupAndExecuteAtEndOfFrame<Ids, GroupAnswer>(
      this, missing, getCardsInfoRequestStack, &NetworkUtility::CheckIdListIncluded,
      [self = Ref(this)](auto lookups) {
        Forget(self->ExecuteGroupedGetCardsInfoRequestsAsync(std::move(lookups)));
      },
      [answered](GroupAnswer answer) { answered->Complete(std::move(answer)); });
  const GroupAnswer answer = co_await answered->Answer();
  // The shared request doesn't carry this token, so a cancellation is noticed only here, after the
  // answer has come.
  if (token.stop_requested()) co_return Found{{}, CANCELLED};
  // The request was shared, so the ids of somebody else may be the reason for its failure.
  if (answer.All.Code == UNKNOWN_ERROR && answer.WasShared)
    co_return co_await Fetch(std::move(cardIds), allowCaching, std::move(token));
  if (answer.All.Code != SUCCESS) co_return answer.All;
  // The shared answer can hold cards that only others asked for; just the ids of this call are
  // taken.
  for (const std::string& id : missing)
    if (const auto card = answer.All.Value.find(id); card != answer.All.Value.end())
      found.Value[id] = card->second;
  co_return found;
}

Task<> ContestCards::ExecuteGroupedGetCardsInfoRequestsAsync(
    NetworkUtility::Group<Ids, GroupAnswer> lookups) {
  Ids ids;
  for (const auto& [asked, complete] : lookups) ids.insert(ids.end(), asked.begin(), asked.end());
  // Fetch drops repeats: lookups for a, b and for b, c request a, b, c. The cache is passed over,
  // as these ids have already been through TakeFromCache. The empty token keeps one caller's
  // cancellation from ending the request for the rest.
  const GroupAnswer answer{co_await Fetch(std::move(ids), false, {}), lookups.size() > 1};
  for (const auto& [asked, complete] : lookups) complete(answer);
}
}  // namespace Corvid
