/*
 * Takes a grant through its whole course: opens its packs, fetches its loose cards, plays the
 * celebration and announces the result. Acquire gathers the cards into containers, packs first,
 * and these feed both the celebration and the list of cards to announce. A failed fetch or
 * celebration doesn't keep the grant from being announced. After each wait for the server or the
 * celebration, the signed-in user is compared with the one at the start, so that nothing is
 * announced to somebody else.
 */
#include "app/rewards/RedemptionAcquisitionHelper.h"

#include <algorithm>

#include "app/collectibles/binder/CollectibleEvents.h"
#include "app/collectibles/binder/CollectibleManager.h"
#include "app/collectibles/models/CollectibleModel.h"
#include "app/core/events/GlobalEventDispatcher.h"
#include "app/core/log/AppLog.h"
#include "app/home/ActivityManager.h"
#include "app/profile/ProfileManager.h"
#include "app/rewards/RedemptionEvents.h"
#include "app/rewards/SetProgressTracker.h"
#include "app/rewards/celebration/ContainerRedemptionSequenceData.h"
#include "app/rewards/celebration/RedemptionCelebrationManager.h"
#include "app/rewards/packs/OpeningService.h"
#include "app/rewards/trophies/TrophyModel.h"
#include "app/services/AnalyticsManager.h"
#include "app/ui/loading/LoadingLease.h"

namespace Corvid {
namespace {
using CardContainer = std::shared_ptr<ContainerRedemptionSequenceData>;

// Keeps an entry for each copy, so the same id can come more than once.
std::vector<std::string> CardIdsOf(const std::vector<CollectibleInstanceModel>& instances) {
  std::vector<std::string> ids;
  for (const CollectibleInstanceModel& instance : instances) ids.push_back(instance.CollectibleDefinitionId);
  return ids;
}

// The card instances carry the records that their models are made from.
CollectibleModels CardsOf(const std::vector<CollectibleInstanceModel>& instances) {
  std::vector<CollectibleRecord> records;
  // Instances without a record are passed over, so the result can be shorter than what CardIdsOf
  // gives for the same list.
  for (const CollectibleInstanceModel& instance : instances)
    if (instance.collectibleDefinitionDto) records.push_back(instance.collectibleDefinitionDto);
  return CollectibleManager::CreateCollectibleModelsFromData(records, ProfileManager::GetCurrentId());
}

CardContainer ContainerOf(const OpenPacksResponseInstanceData& pack, const PackDefinitionsById& definitions) {
  const auto found = definitions.find(pack.PackInstance.PackId);
  if (found == definitions.end()) {
    // A missing definition costs the pack its own look but not its cards, which still go into a
    // container and so into the celebration and the events.
    AppLog::LogError(Format("RedemptionAcquisitionHelper.Acquire() Unable to find pack definition for {0}!!",
                            pack.PackInstance.PackId));
    return std::make_shared<ContainerRedemptionSequenceData>(CardsOf(pack.CollectibleInstances), "");
  }
  const PackDefinitionModel& definition = found->second;
  return std::make_shared<ContainerRedemptionSequenceData>(CardsOf(pack.CollectibleInstances),
                                                           definition.Container, definition.PackOpeningImage,
                                                           definition.Material);
}

// Each pack becomes a container. When opening fails the user has been told, and the packs stay unopened.
Task<std::vector<CardContainer>> Open(OrderedMap<std::string, std::string> packInstanceIds) {
  std::vector<CardContainer> containers;
  if (packInstanceIds.empty()) co_return containers;
  OpeningRequest request;
  // The keys are the ids of the pack instances, which is what the request asks for. The definition
  // ids aren't needed, as the response brings its own definitions.
  for (const auto& [id, definitionId] : packInstanceIds) request.packInstanceIds.push_back(id);
  // Lives until the coroutine ends, so the loading request covers the whole call and is given up
  // on each way out.
  const LoadingLease loading;
  const std::string receiver = ProfileManager::GetCurrentId();
  const std::optional<OpeningResponse> response = co_await OpeningService::Instance()->OpenAsync(request);
  if (!response || !response->packsResponse) {
    AppLog::LogError("Failed to open redemption response!");
    // If somebody else has signed in, their holdings aren't touched by this grant and need no
    // refresh.
    if (ProfileManager::GetCurrentId() != receiver) co_return containers;
    // The packs may have been opened though the answer was lost. If not, they wait in the inbox.
    GlobalEventDispatcher::Dispatch(HoldingsChanged{});
    ActivityManager::Instance().Try(&ActivityManager::SetActivityChanged, ActivityType::Mail);
    co_return containers;
  }
  for (const OpenPacksResponseInstanceData& pack : response->packsResponse->OpenPacksInstanceData)
    containers.push_back(ContainerOf(pack, response->packsResponse->PackDefinitions));
  co_return containers;
}

// Loose cards are fetched anew, for their counts after the packs. There is no container when none came.
Task<CardContainer> GetCardInstanceCollectibleContainer(std::vector<std::string> cardIds) {
  if (cardIds.empty()) co_return nullptr;
  const LoadingLease loading;
  const std::optional<CollectibleModels> fetched =
      co_await CollectibleManager::Instance()->GetCollectiblesByIdAndProfileAsync(
          cardIds, ProfileManager::GetCurrentId());
  // A failed fetch looks to Acquire like a grant without loose cards. It then falls back on the
  // records in the grant itself when it announces the cards.
  if (!fetched) co_return nullptr;
  CollectibleModels cards;
  // Going by the ids rather than the fetched models restores the copies and the order of the
  // grant: for ids A, B, A and one model each of A and B, the container holds A, B, A.
  for (const std::string& id : cardIds)
    std::ranges::copy_if(*fetched, std::back_inserter(cards),
                         [&](const auto& card) { return card->GetId() == id; });
  if (cards.empty()) co_return nullptr;
  co_return std::make_shared<ContainerRedemptionSequenceData>(cards,
                                                              RedemptionCelebrationManager::CONTAINER_NONE);
}

RedemptionCelebrationData CelebrationOf(const RedemptionResponseData& grant,
                                        std::vector<CardContainer> containers) {
  RedemptionCelebrationData data{.CollectibleContainers = std::move(containers),
                                 .Coins = grant.Coins,
                                 .Gems = grant.Gems,
                                 .CustomizationUnlocks = grant.CustomizationUnlocks};
  for (const TrophyInstanceData& trophy : grant.Trophies)
    data.Trophies.push_back(std::make_shared<TrophyModel>(trophy));
  return data;
}

// A celebration that fails still counts as one: the reward is the user's already.
Task<bool> Celebrate(RedemptionCelebrationData data) {
  const Ref<RedemptionCelebrationManager> celebrations = RedemptionCelebrationManager::Instance();
  // An exception must not leave this function, or Acquire would end before Announce and the app
  // would never hear of the reward.
  try {
    if (celebrations) co_return co_await celebrations->PlayAsync(std::move(data)).Or(true);
  } catch (const std::exception& error) {
    AppLog::LogException(error);
  }
  co_return true;
}

void Announce(const RedemptionResponseData& grant, CollectibleModels cards, TrophyModels trophies) {
  // The ids come from the instances as well as the models, because a loose card without a record
  // has no model. They are collected before the models are moved into the first event below.
  HoldingsChanged changed{CardIdsOf(grant.CollectibleInstances)};
  for (const auto& card : cards) changed.CardIds.push_back(card->GetId());
  // Sorting has to come first, since unique drops neighbours only: B, A, B becomes A, B, B and
  // then A, B.
  std::ranges::sort(changed.CardIds);
  changed.CardIds.erase(std::ranges::unique(changed.CardIds).begin(), changed.CardIds.end());

  GlobalEventDispatcher::Dispatch(RedemptionAcquiredEvent{std::move(cards), grant.Coins, grant.Gems,
                                                          grant.CustomizationUnlocks, grant.UserCustomization,
                                                          std::move(trophies)});
  // An event without ids is what goes out after a lost answer, when the changed cards are unknown,
  // so a grant without cards sends none.
  if (!changed.CardIds.empty()) GlobalEventDispatcher::Dispatch(changed);
  if (grant.Coins > 0) AnalyticsManager::CurrencyGiven(AnalyticsConstants::Currency::COINS, grant.Coins);
  if (grant.Gems > 0) AnalyticsManager::CurrencyGiven(AnalyticsConstants::Currency::GEMS, grant.Gems);
}
}  // namespace

Task<bool> RedemptionAcquisitionHelper::AcquireAsync(std::optional<RedemptionResponseData> grant,
                                                     bool showOnlySummary,
                                                     std::shared_ptr<IPropertyFieldWrapper> theme) {
  return Instance()->Acquire(std::move(grant), showOnlySummary, std::move(theme));
}

Task<bool> RedemptionAcquisitionHelper::Acquire(std::optional<RedemptionResponseData> grant,
                                                bool showOnlySummary,
                                                std::shared_ptr<IPropertyFieldWrapper> theme) {
  if (!grant) co_return false;
  // Whoever signs in meanwhile sees and hears nothing of the reward.
  const auto hasLeft = [receiver = ProfileManager::GetCurrentId()] {
    return ProfileManager::GetCurrentId() != receiver;
  };
  // Opened before the loose cards are fetched, because cards from the packs change the owned
  // counts that the fetch brings.
  std::vector<CardContainer> containers = co_await Open(grant->PackInstanceIds);
  if (hasLeft()) co_return false;
  const CardContainer loose =
      co_await GetCardInstanceCollectibleContainer(CardIdsOf(grant->CollectibleInstances));
  if (hasLeft()) co_return false;
  if (loose) containers.push_back(loose);

  RedemptionCelebrationData data = CelebrationOf(*grant, std::move(containers));
  // Worked out before the data is emptied for a summary or moved into the celebration, as it is
  // needed after both.
  const bool hasSomethingToShow = data.HasCurrencyData() || !data.CollectibleContainers.empty() ||
                                  grant->HasCustomizationUnlocks() || data.HasTrophyData();
  // Loose cards whose fetch failed leave nothing to show, yet the grant isn't empty. It goes on
  // without a celebration, and the cards are still announced.
  if (!hasSomethingToShow && grant->CollectibleInstances.empty()) {
    if (grant->Tickets > 0) co_return false;  // the wheel shows the tickets itself
    AppLog::LogError(
        "RedemptionAcquisitionHelper.Acquire() No packs or currency came from this redemption! "
        "redemptionData=" +
        grant->ToString());
    co_return false;
  }

  // Cards and trophies are copied out here, since the reset and the move below would take them
  // away from the events.
  CollectibleModels cards;
  for (const CardContainer& container : data.CollectibleContainers)
    std::ranges::copy(container->Collectibles, std::back_inserter(cards));
  const TrophyModels trophies = data.Trophies;
  if (showOnlySummary) data = {};  // the caller has shown it, and only its sets' progress follows
  // The theme and the tracker are set after the reset, which would otherwise wipe them.
  data.Theme = std::move(theme);
  data.SetTracker = std::make_shared<SetProgressTracker>();
  data.SetTracker->SetInput(cards);
  // Needs its input first. It isn't awaited, so the celebration doesn't wait for it to finish and
  // gets the tracker through the data.
  Forget(data.SetTracker->Execute());
  // With nothing to show the celebration is skipped and the result is true.
  const bool hasReturned = !hasSomethingToShow || co_await Celebrate(std::move(data));

  // Without a container for the loose cards, their models are made from the grant's own records;
  // otherwise they would be missing from the event.
  if (!loose) std::ranges::copy(CardsOf(grant->CollectibleInstances), std::back_inserter(cards));
  // Asked once more, because the user may have changed during the celebration.
  if (!hasLeft()) Announce(*grant, std::move(cards), trophies);
  co_return hasReturned;
}
}  // namespace Corvid
