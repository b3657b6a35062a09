/*
 * Fills the home screen's store section with products fetched from the store service and keeps
 * them current. On creation the feature state decides how far setup goes: only when it is On are
 * the events that lead to a new fetch listened to. Fetch turns the products into records, and each
 * record carries a handler back into this class, so a tap on a product ends in OnViewProduct.
 */
#include "app/home/sections/StoreSpotlightController.h"

#include <set>

#include "app/core/events/GlobalEventDispatcher.h"
#include "app/core/tasks/FrameEventSender.h"
#include "app/routes/LayoutDefinitions.h"
#include "app/services/AnalyticsManager.h"
#include "app/store/ProductDetailInitializationData.h"
#include "app/store/StoreService.h"
#include "app/ui/navigation/Navigator.h"
#include "engine/scene/ComponentTable.h"

namespace Corvid {
COMPONENT(StoreSpotlightController, BASE(SpotlightSection))

void StoreSpotlightController::OnCreated() {
  const FeatureState state =
      FeatureStateSettings::GetFeatureState(FeatureStateSettings::FEATURE_KEY_STORE, FeatureState::On);
  view->Init("Home/SPOTLIGHT_STORE", VisibleItemCount, {this, &StoreSpotlightController::OnViewAll}, state);
  view->ToggleScrollViewContent(state == FeatureState::On);
  Begin(state);
  // In a state other than On the section has been set up and begun, but purchases, outdated offers
  // and regained focus no longer reach Refresh.
  if (state != FeatureState::On) return;
  Listen(GlobalEventDispatcher::Of<ProductPurchasedEvent>(), &StoreSpotlightController::ProductPurchased);
  Listen(GlobalEventDispatcher::Of<OffersOutdatedEvent>(), &StoreSpotlightController::Refresh);
  Listen(FrameEventSender::ApplicationFocus(), &StoreSpotlightController::OnApplicationFocus);
}

void StoreSpotlightController::OnApplicationFocus(bool hasFocus) {
  // Only gaining focus refreshes; the same event also reports its loss.
  if (hasFocus) Refresh();
}

Task<std::optional<SpotlightRecords>> StoreSpotlightController::Fetch() {
  const auto products = co_await StoreService::Instance()->FetchShowcaseProductsAsync();
  // No value means that the fetch failed, which is kept apart from an empty list of records.
  if (!products) co_return std::nullopt;
  // The ends are taken from the whole answer, before repeats and the limit cut it down, so a
  // product that gets no record counts too.
  RefreshAfter(GetEnds(*products));
  SpotlightRecords records;
  std::set<std::string> ids;
  for (const Product& product : *products) {
    // The limit counts records, not products read. With eight products of which the second repeats
    // the first, the records are products 1, 3, 4, 5, 6 and 7, and the loop stops at the eighth.
    if (int(records.size()) == MaxItemCount) break;
    // The insertion fails for an id seen before, so the first of several products with one id
    // wins.
    if (!ids.insert(product.GetId()).second) continue;
    const auto record = std::make_shared<StoreSpotlightData>();
    record->Product = product;
    record->OnProduct = {this, &StoreSpotlightController::OnViewProduct};
    records.push_back(record);
  }
  co_return records;
}

void StoreSpotlightController::OnViewAll() {
  AnalyticsManager::TrackEvent(AnalyticsConstants::HOME_SCREEN_STORE_VIEW_ALL);
  Navigator::Open(LayoutDefinitions::GetStoreScreen(), {.clearStack = true});
}

void StoreSpotlightController::OnViewProduct(const Product& product) {
  AnalyticsManager::TrackHomescreen_StoreProductViewed(product.CategoryId, product.GetId());
  Navigator::Open(LayoutDefinitions::GetProductDetailScreen(ProductDetailInitializationData{product}));
}
}  // namespace Corvid
