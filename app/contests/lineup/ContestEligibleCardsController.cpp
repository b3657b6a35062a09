/*
 * Lists the user's cards that fit at least the merged demands of a contest's slots. Initialize
 * records the contest and, if it was handed over whole, copies its slots and boost limit. An
 * update then uses that copy, or fetches the contest by id, and builds the list from it. Once
 * built, the list is left alone until Initialize is called again.
 */
#include "app/contests/lineup/ContestEligibleCardsController.h"

#include "app/collectibles/collection/CollectionController.h"
#include "app/contests/lineup/ContestCardList.h"
#include "engine/scene/ComponentTable.h"

namespace Corvid {
COMPONENT(ContestEligibleCardsController, BASE(UpdateableScreenControllerBase), FIELD(collectionController))

void ContestEligibleCardsController::OnScreenCreated() {
  ContestsControllerBase::OnScreenCreated();
  if (Check(collectionController, "collectionController")) collectionController->Clear();
}

// Everything from an earlier opening is replaced, including the shown flag; if that stayed set,
// the next update would keep the previous contest's cards.
void ContestEligibleCardsController::Initialize(const ContestInitializationData& opened) {
  contestId = opened.ContestId;
  isJoined = opened.IsJoined;
  data.reset();
  if (opened.Contest) data = Wanted{opened.Contest->LineupSlots, opened.Contest->MaxCardBoost};
  isShown = false;
}

void ContestEligibleCardsController::ShowDataLoading() {
  // The loading screen is held back when cards are already listed, which it would cover, and when
  // there is no id to load by.
  if (!isShown && !contestId.empty()) collectionController.Try(&CollectionController::ShowLoadingScreen);
}

// Cards that are shown stay: who comes back from one finds the list where it was.
Task<bool> ContestEligibleCardsController::UpdateDataAsync(std::stop_token cancellationToken) {
  if (isShown) co_return true;
  // A fetched result is not stored in data, so after a failed update the next one asks the service
  // again.
  const std::optional<Wanted> wanted = data ? data : co_await FetchWanted(cancellationToken);
  if (wanted) UpdateView(*wanted);
  co_return wanted.has_value();
}

Task<std::optional<ContestEligibleCardsController::Wanted>> ContestEligibleCardsController::FetchWanted(
    std::stop_token cancellationToken) {
  static constexpr char ACTION[] = "update contest eligible cards";
  // Without an id or a contest handed over there is nothing to ask for, so the update fails
  // without a request.
  if (contestId.empty()) co_return std::nullopt;
  // Joined and upcoming contests come from different calls, but both are reduced to the same two
  // values, so the rest needn't know which it was.
  if (isJoined) {
    const auto joined =
        co_await contestsService->GetJoinedContestsDetailedInfo({contestId}, cancellationToken);
    if (!CheckUpdate(joined, ACTION)) co_return std::nullopt;
    co_return Wanted{joined.Value.front()->LineupSlots, joined.Value.front()->MaxCardBoost};
  }
  const auto upcoming = co_await contestsService->GetUpcomingContestsFullInfo({contestId}, cancellationToken);
  if (!CheckUpdate(upcoming, ACTION)) co_return std::nullopt;
  co_return Wanted{upcoming.Value.front()->LineupSlots, upcoming.Value.front()->MaxCardBoost};
}

void ContestEligibleCardsController::UpdateView(const Wanted& wanted) {
  // Set even without a collection controller, so that later updates count as done and don't fetch
  // again.
  isShown = true;
  if (!collectionController) return;
  collectionController->Reset();
  collectionController->Initialize(
      MakeContestCardList(GetPermanentFiltersFor(wanted.Slots, wanted.MaxCardBoost),
                          {.LayerTypes = {CollectibleLayerType::Count, CollectibleLayerType::Boost}}));
}
}  // namespace Corvid
