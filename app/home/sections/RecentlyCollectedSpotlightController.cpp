/*
 * Lists the cards that the user collected last and opens the matching screens. Fetch makes one
 * record for each card, with a handler that leads back to OnCollectible. A redemption that brought
 * cards asks for a refresh, and OnFilled sends the event that the home screen has loaded.
 */
#include "app/home/sections/RecentlyCollectedSpotlightController.h"

#include "app/collectibles/binder/CollectibleManager.h"
#include "app/collectibles/collection/UserCollectionInitializationData.h"
#include "app/collectibles/detail/CollectibleDetailInitializationData.h"
#include "app/collectibles/models/CollectibleModel.h"
#include "app/core/events/GlobalEventDispatcher.h"
#include "app/home/HomeEvents.h"
#include "app/profile/ProfileManager.h"
#include "app/rewards/RedemptionEvents.h"
#include "app/routes/LayoutDefinitions.h"
#include "app/services/AnalyticsManager.h"
#include "app/ui/navigation/Navigator.h"
#include "engine/scene/ComponentTable.h"

namespace Corvid {
COMPONENT(RecentlyCollectedSpotlightController, BASE(SpotlightSection))

void RecentlyCollectedSpotlightController::OnCreated() {
  using Features = FeatureStateSettings;
  using Self = RecentlyCollectedSpotlightController;
  const FeatureState state =
      Features::GetFeatureState(Features::FEATURE_KEY_RECENTLY_COLLECTED, FeatureState::On);
  // Init gets the state of the collection feature, but Begin below gets the state of this section.
  // The two can differ.
  view->Init("Home/RECENTLY_COLLECTED_CARDS", VisibleItemCount, {this, &Self::OnViewAll},
             Features::GetFeatureState(Features::FEATURE_KEY_COLLECTION, FeatureState::On),
             {this, &Self::OnTextClicked});
  Begin(state);
  if (state == FeatureState::On)
    Listen(GlobalEventDispatcher::Of<RedemptionAcquiredEvent>(), &Self::OnRedemptionAcquired);
}

void RecentlyCollectedSpotlightController::OnRedemptionAcquired(const RedemptionAcquiredEvent& event) {
  // A redemption without collectibles adds no card, so it isn't worth a new request.
  if (!event.Collectibles.empty()) Refresh();
}

Task<std::optional<SpotlightRecords>> RecentlyCollectedSpotlightController::Fetch() {
  const auto cards = co_await CollectibleManager::Instance()->GetRecentlyCollectedAsync();
  // Null means that the request failed. An empty list is a valid answer and goes on as an empty
  // set of records.
  if (!cards) co_return std::nullopt;
  SpotlightRecords records;
  for (int i = 0; i < int(cards->size()); ++i) {
    const auto record = std::make_shared<RecentlyCollectedSpotlightData>();
    record->CollectibleModel = (*cards)[size_t(i)];
    // Each handler keeps its own copy of the list along with the index, so the index still fits
    // after a later fetch. A tap on the third card passes i = 2: the detail screen gets the whole
    // list with startIndex 2, and the event takes the id of cards[2].
    record->OnCollectible = {this, [this, cards = *cards, i] { OnCollectible(cards, i); }};
    records.push_back(record);
  }
  co_return records;
}

void RecentlyCollectedSpotlightController::OnFilled() {
  GlobalEventDispatcher::Dispatch(HomeScreenLoadedEvent{});
}

void RecentlyCollectedSpotlightController::OnViewAll() {
  // The profile is read at the tap, not when the section is created, so the screen is that of the
  // current user.
  const UserCollectionInitializationData own{ProfileManager::GetCurrentId()};
  Navigator::Open(LayoutDefinitions::GetLocalUserCollectionScreen(own), {.clearStack = true});
  AnalyticsManager::TrackEvent(AnalyticsConstants::HOME_SCREEN_RECENTLY_COLLECTED_CLICKED_VIEW_COLLECTION);
}

void RecentlyCollectedSpotlightController::OnTextClicked() {
  Navigator::Open(LayoutDefinitions::GetStoreScreen(), {.clearStack = true});
}

// `index` must lie within `cards`; Fetch makes sure of it by taking both from the same loop.
void RecentlyCollectedSpotlightController::OnCollectible(const CollectibleModels& cards, int index) {
  CollectibleDetailInitializationData detail;
  detail.CollectibleList = cards;
  detail.startIndex = index;
  Navigator::Open(LayoutDefinitions::GetLocalUserCollectibleDetailScreen(detail), {.clearStack = true});
  AnalyticsManager::TrackEvent(AnalyticsConstants::HOME_SCREEN_RECENTLY_COLLECTED_CLICKED_CARD,
                               {AnalyticsConstants::CARD_ID, cards[size_t(index)]->GetId()});
}
}  // namespace Corvid
