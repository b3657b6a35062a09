#include "app/store/StoreService.h"

#include "app/core/text/TermLookup.h"
#include "app/net/Call.h"
#include "app/net/Request.h"
#include "app/services/AdUnitsProvider.h"
#include "app/services/AnalyticsManager.h"
#include "app/ui/popups/PopupManager.h"

namespace Corvid {
constexpr char FetchStoreEndpoint[] = "store://store";
constexpr char DynamicStoreEndpoint[] = "store://dynamic_store/find";

Task<std::optional<Store>> StoreService::FetchStore(std::string type) {
  Request request;
  request.HasAny("type_ids", std::vector{type});
  const auto reply = co_await Call<StoreData>(FetchStoreEndpoint, request, {}, "Fetching the store");
  if (!reply) co_return std::nullopt;
  co_return Store(*reply.Data);
}

Task<std::shared_ptr<const DynamicStore>> StoreService::FetchDynamicStore(
    std::string collectibleType, std::vector<std::string> collectibleIds) {
  Request request;
  request.AddFilter("collectible_type", collectibleType);
  request.AddFilter("collectible_ids", collectibleIds);
  const auto reply = co_await Call<DynamicStoreData>(DynamicStoreEndpoint, request, {},
                                                     "Fetching the products with certain cards");
  if (!reply) co_return nullptr;
  co_return std::make_shared<const DynamicStore>(*reply.Data);
}

static void Tell(const char* titleTerm, const char* messageTerm) {
  PopupManager::Instance()->Instantiate(TermLookup::Get(messageTerm), TermLookup::Get(titleTerm));
}

void StoreService::AdvertiseWithVideos() {
  const auto provider = AdUnitsProvider::GetWatchToEarnProvider();
  if (!provider || !provider->IsRewardedVideoAvailable())
    return Tell("Store/NO_VIDEOS_TITLE", "Store/NO_VIDEOS_MESSAGE");
  provider->ShowVideoPlacement("DefaultRewardedVideo");
  AnalyticsManager::TrackEvent("promotions.watch");
}

void StoreService::AdvertiseWithAppDownloads() {
  const auto provider = AdUnitsProvider::GetOfferWallProvider();
  if (!provider) return Tell("Store/NO_OFFERS_TITLE", "Store/NO_OFFERS_MESSAGE");
  provider->RequestPlacements();
  provider->ShowOfferWallPlacement();
  AnalyticsManager::TrackEvent("promotions.earn");
}
}  // namespace Corvid
