/*
 * Makes the store's calls to the server and turns their answers into what screens use: stores,
 * products sorted by release, product records and purchase results. The fetches differ in how they
 * fail: some return the reply with its error, others just an empty optional. Purchase splits by
 * the kind of cost: coins, gems and free items go straight to the server, while items for money go
 * through PendingPurchases. The last methods open the ways to earn currency.
 */
#include "app/store/StoreService.h"

#include "app/core/config/ConfigManager.h"
#include "app/core/events/GlobalEventDispatcher.h"
#include "app/core/text/TermLookup.h"
#include "app/net/Call.h"
#include "app/services/AnalyticsManager.h"
#include "app/services/ads/AdUnitsProvider.h"
#include "app/store/payments/PendingPurchases.h"
#include "app/ui/popups/PopupManager.h"
#include "app/ui/popups/errors/ReportFailure.h"
#include "engine/base/records/FieldList.h"

namespace Corvid {
constexpr char FetchStoreEndpoint[] = "store://store";
constexpr char DynamicStoreEndpoint[] = "store://dynamic_store/find";
constexpr char FeaturedStoreEndpoint[] = "store://showcase_products";
constexpr char FIND_PRODUCTS_ENDPOINT[] = "store://products/find_by_id";
// Takes the same body as the endpoint above; the choice between the two decides whether the user's
// purchase counts are asked for.
constexpr char FIND_PRODUCTS_WITH_COUNTS_ENDPOINT[] = "store://products/find_by_id_for_profile";
constexpr char IapCodesEndpoint[] = "store://iaps/find";

struct FeaturedProductResponse {
  std::vector<ProductData> Products;
  PackDefinitionsById PackDefinitionModels;
};
struct IapCodesData {
  std::vector<InAppPurchaseData> InAppPurchases;
};
RECORD(FeaturedProductResponse, FIELD(Products, "showcase_products"),
       FIELD(PackDefinitionModels, "pack_definitions"))
RECORD(InAppPurchaseData, FIELD(ID, "id"), FIELD(Application, "app"), FIELD(Code, "code"),
       FIELD(Description, "des"), FIELD(Price, "price"), FIELD(LastModificationDate, "modified_at"),
       FIELD(CreationDate, "created_at"))
RECORD(IapCodesData, FIELD(InAppPurchases, "iaps"))
RECORD(FindProductRequest, BASE(Request))
RECORD(FindProductWithPacksRequest, FIELD(WithPacks, "with_packs"), BASE(FindProductRequest))

// ---- What is on sale

Task<Reply<Store>> StoreService::FetchStores(std::vector<std::string> types) {
  Request request;
  request.HasAny("type_ids", types);
  const auto reply = co_await Call<StoreData>(Asks(FetchStoreEndpoint), request, {}, "Fetching the store");
  // The failed reply is passed on with empty data, so the caller can still report what went wrong.
  if (!reply) co_return Reply<Store>{reply, {}};
  // Listeners get the definitions before the caller gets the store that may refer to them. An
  // answer without any sends no event.
  if (!reply.Data->CustomizationDefinitions.empty())
    GlobalEventDispatcher::Dispatch(
        CustomizationDefinitionsUpdatedEvent{reply.Data->CustomizationDefinitions});
  co_return Reply<Store>{reply, Store(*reply.Data)};
}

Task<Reply<std::shared_ptr<const DynamicStore>>> StoreService::FetchDynamicStore(
    std::string collectibleType, std::vector<std::string> collectibleIds) {
  Request request;
  request.AddFilter("collectible_type", collectibleType);
  request.AddFilter("collectible_ids", collectibleIds);
  const auto reply = co_await Call<DynamicStoreData>(Asks(DynamicStoreEndpoint), request, {},
                                                     "Fetching the products with certain cards");
  Reply<std::shared_ptr<const DynamicStore>> store{reply, {}};
  // Made only on success, so Data stays empty after a failure. The store is const and shared,
  // which lets several screens hold it without copies.
  if (reply) store.Data = std::make_shared<const DynamicStore>(*reply.Data);
  co_return store;
}

Task<Reply<std::vector<Product>>> StoreService::FetchStoreFrontProductsAsync() {
  const Reply<Store> store = co_await FetchStore(TypeFront);
  if (!store) co_return Reply<std::vector<Product>>{store, {}};
  std::vector<Product> products;
  for (Product& product : store.Data->GetAllProducts()) {
    // Keeps the list sorted with the newest first. With dates 9, 5 and 5 in place, a 7 goes behind
    // the 9 and another 5 goes to the end, so products of the same date keep the order in which
    // they came.
    const auto place = std::ranges::upper_bound(products, product.GetReleaseDate(), std::greater(),
                                                &Product::GetReleaseDate);
    products.insert(place, std::move(product));
  }
  co_return Reply<std::vector<Product>>{store, std::move(products)};
}

Task<std::optional<std::vector<Product>>> StoreService::FetchShowcaseProductsAsync() {
  const auto reply = co_await Call<FeaturedProductResponse>(
      Asks(FeaturedStoreEndpoint), Request(), {},
      "Received a null response from the server on Home Product Fetch!");
  // No value means that the fetch failed; an empty list means that nothing is on show.
  if (!reply) co_return std::nullopt;
  std::vector<Product> products;
  for (const ProductData& record : reply.Data->Products)
    products.emplace_back(record, "", reply.Data->PackDefinitionModels);
  co_return products;
}

// A template, so that the body keeps its own type. Taken as a FindProductRequest, a request with
// packs would be sliced and its with_packs field lost. Only the data is returned, so callers learn
// that a lookup failed but not why.
template <class Body>
static Task<std::optional<ProductListData>> FindProducts(const char* endpoint, Body request,
                                                         std::stop_token token = {}) {
  co_return (
      co_await Call<ProductListData>(Asks(endpoint), request, token, "Product info fetch had an error!"))
      .Data;
}

Task<std::optional<ProductListData>> StoreService::FetchProductInfo(FindProductRequest request,
                                                                    std::stop_token token) {
  return FindProducts(FIND_PRODUCTS_ENDPOINT, std::move(request), std::move(token));
}

Task<std::optional<ProductListData>> StoreService::FetchProductInfoWithPackData(
    FindProductWithPacksRequest request) {
  // The endpoint is that of the plain lookup; the packs are asked for in the body.
  return FindProducts(FIND_PRODUCTS_ENDPOINT, std::move(request));
}

Task<std::optional<ProductListData>> StoreService::FetchProductInfoWithPackAndCountData(
    FindProductWithPacksRequest request) {
  return FindProducts(FIND_PRODUCTS_WITH_COUNTS_ENDPOINT, std::move(request));
}

Task<std::optional<std::vector<InAppPurchaseData>>> StoreService::FetchIapCodes() {
  Request request;
  request.AddAppFilter();
  const auto reply =
      co_await Call<IapCodesData>(Asks(IapCodesEndpoint), request, {}, "Fetching what is sold for money");
  if (reply) co_return reply.Data->InAppPurchases;
  // The failure is reported here, so the caller needn't do it again.
  ReportFailure(reply);
  co_return std::nullopt;
}

// ---- Buying

Task<PurchaseResult> StoreService::Purchase(std::shared_ptr<const StoreItem> item, std::string source) {
  // This reference points into the item, which the coroutine's own shared_ptr keeps alive through
  // the wait.
  const CurrencyCostData& cost = item->Data.CurrencyCost;
  const PurchaseRequest request{.CategoryId = item->CategoryId,
                                .ProductId = item->ProductId,
                                .StoreItemId = item->GetId(),
                                .Source = std::move(source)};
  // Items for money leave here, so the tracking below covers coins and gems only.
  if (cost.IsIap()) co_return co_await PurchaseIap(request, cost.IapCode);

  const auto reply =
      co_await Call<PurchaseResponse>(Adds(PurchaseEndpoint), request, {}, "Buying " + item->GetId());
  // Only a successful purchase that cost something is tracked. A cost of 200 coins is recorded as
  // COINS and 200; with 0 coins and 5 gems it is GEMS and 5.
  if (reply && !cost.Free)
    AnalyticsManager::Purchase(
        item->GetId(),
        cost.Coins > 0 ? AnalyticsConstants::Currency::COINS : AnalyticsConstants::Currency::GEMS,
        cost.Coins > 0 ? cost.Coins : cost.Gems);
  co_return PurchaseResult::Of(reply);
}

Task<PurchaseResult> StoreService::PurchaseIap(PurchaseRequest request, std::string iapCode) {
  // A result that comes too late for this task can still reach StoreManager through the
  // SettledLate event of PendingPurchases. The 60 applies when the configuration sets no timeout.
  return PendingPurchases::Instance()->Buy(
      std::move(request), std::move(iapCode),
      ConfigManager::Get(ConfigSection::Config, "IapPurchaseTimeout", 60));
}

// ---- Earning

static void Tell(const char* titleTerm, const char* messageTerm) {
  // Mind the order: this function takes the title first, Instantiate the message.
  PopupManager::Instance()->Instantiate(TermLookup::Get(messageTerm), TermLookup::Get(titleTerm));
}

void StoreService::AdvertiseWithVideos() {
  const auto provider = AdUnitsProvider::GetWatchToEarnProvider();
  // Without a provider or a loaded video the user gets a notice instead, and nothing is tracked as
  // watched.
  if (!provider || !provider->IsRewardedVideoAvailable())
    return Tell("Store/NO_VIDEOS_TITLE", "Store/NO_VIDEOS_MESSAGE");
  provider->ShowVideoPlacement("DefaultRewardedVideo");
  AnalyticsManager::TrackEvent(AnalyticsConstants::PROMOTIONS_WATCH);
}

void StoreService::AdvertiseWithAppDownloads() {
  const auto provider = AdUnitsProvider::GetOfferWallProvider();
  if (!provider) return Tell("Store/NO_OFFERS_TITLE", "Store/NO_OFFERS_MESSAGE");
  // The placements are requested before the wall is shown, as it is made up of them.
  provider->RequestPlacements();
  provider->ShowOfferWallPlacement();
  AnalyticsManager::TrackEvent(AnalyticsConstants::PROMOTIONS_EARN);
}
}  // namespace Corvid
