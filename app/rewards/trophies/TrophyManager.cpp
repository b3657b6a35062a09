/*
 * Turns the records that TrophyService fetches into models, and keeps those looked up by id in a
 * cache until the user changes. Lists and counts of earned trophies go to the server each time.
 * Grouped lookups gather the ids of one frame, run them as a single plain lookup and hand each
 * caller its own part of the answer.
 */
#include "app/rewards/trophies/TrophyManager.h"

#include <algorithm>

#include "app/account/UserChanged.h"
#include "app/core/events/GlobalEventDispatcher.h"

namespace Corvid {

TrophyManager::TrophyManager() {
  Listen(GlobalEventDispatcher::Of<UserChanged>(), &TrophyManager::ClearCache);
}

Task<std::optional<TrophyModels>> TrophyManager::GetEarnedTrophyInstancesAsync(
    TrophyInstanceRequest request) {
  const auto earned = co_await TrophyService::Instance()->FindTrophyInstances(std::move(request));
  // No value means that the request failed; a profile without trophies gets an empty list instead.
  if (!earned.Value) co_return std::nullopt;
  TrophyModels trophies;
  for (const TrophyInstanceData& instance : *earned.Value)
    trophies.push_back(std::make_shared<TrophyModel>(instance));
  co_return trophies;
}

Task<std::optional<int>> TrophyManager::GetTrophyCountAsync(std::string profileId) {
  return TrophyService::Instance()->GetTrophyCountOnly(std::move(profileId));
}

TrophyManager::Ids TrophyManager::TakeFromCache(const Ids& ids, TrophiesById& found) {
  Ids missing;
  for (const std::string& id : ids) {
    // An entry with less than LEAST_SECONDS_LEFT to live counts as missing. With "a" cached, the
    // ids a, b, b and an empty one put "a" into `found` and answer just b.
    if (const auto cached = trophyCache.TryGetValue(id, LEAST_SECONDS_LEFT))
      found[id] = *cached;
    else if (!id.empty() && std::ranges::count(missing, id) == 0)
      missing.push_back(id);
  }
  return missing;
}

Task<TrophyManager::Lookup> TrophyManager::GetTrophyDefinitionsAsync(Ids ids, std::stop_token token) {
  if (ids.empty()) co_return Lookup{.Error = "Invalid request data"};
  TrophiesById found;
  const Ids missing = TakeFromCache(ids, found);
  if (missing.empty()) co_return Lookup{std::move(found)};

  const auto fetched = co_await TrophyService::Instance()->FindTrophyDefinitions(missing);
  // The request itself is not stopped by the token. A cancelled lookup drops its answer here,
  // before anything is cached.
  if (token.stop_requested()) co_return Lookup{.Error = "Cancelled"};
  if (!fetched.Value) co_return Lookup{.Error = fetched.Error};
  for (const TrophyDefinition& definition : *fetched.Value)
    trophyCache.Add(definition.Id, found[definition.Id] = std::make_shared<TrophyModel>(definition));
  co_return Lookup{std::move(found)};
}

Task<TrophyManager::Lookup> TrophyManager::GetGroupedTrophyDefinitionsAsync(Ids ids, std::stop_token token) {
  TrophiesById found;
  // With nothing to fetch there is no need to wait for the end of the frame. An empty list also
  // comes this way and gets the error for invalid data.
  if (TakeFromCache(ids, found).empty()) co_return co_await GetTrophyDefinitionsAsync(ids);

  const auto answered = std::make_shared<Completion<GroupAnswer>>(this);
  NetworkUtility::GroupAndExecuteAtEndOfFrame<Ids, GroupAnswer>(
      this, ids, getTrophyDefinitionsRequestStack, &NetworkUtility::CheckIdListIncluded,
      [this](auto lookups) { Forget(ExecuteGroupedGetTrophyDefinitionsRequestsAsync(std::move(lookups))); },
      [answered](GroupAnswer answer) { answered->Complete(std::move(answer)); });
  const auto [all, wasShared] = co_await answered->Answer();
  if (token.stop_requested()) co_return Lookup{.Error = "Cancelled"};
  // The request was shared, so the ids of somebody else may be the reason for its failure.
  if (!all.Value) co_return wasShared ? co_await GetTrophyDefinitionsAsync(ids, token) : all;
  // The shared answer may hold trophies that others asked for, so only the caller's own ids are
  // copied.
  for (const std::string& id : ids)
    if (all.Value->contains(id)) found[id] = all.Value->at(id);
  co_return Lookup{std::move(found)};
}

Task<> TrophyManager::ExecuteGroupedGetTrophyDefinitionsRequestsAsync(
    NetworkUtility::Group<Ids, GroupAnswer> lookups) {
  Ids ids;
  // Ids that several callers share appear more than once here; TakeFromCache drops the repeats
  // before the request is made.
  for (const auto& [asked, complete] : lookups) ids.insert(ids.end(), asked.begin(), asked.end());
  const GroupAnswer answer{co_await GetTrophyDefinitionsAsync(ids), lookups.size() > 1};
  for (const auto& [asked, complete] : lookups) complete(answer);
}
}  // namespace Corvid
