// StoreService: the client of the store, and the two ways to earn currency without paying. What can't be
// fetched is logged, and never answered as an empty store.
#pragma once
#include "app/net/Request.h"
#include "app/net/ResponseInfo.h"
#include "app/net/Service.h"
#include "app/store/Purchase.h"
#include "app/store/Store.h"

namespace Corvid {
struct InAppPurchaseData {
  std::string ID, Application, Code, Description;
  double Price = 0;
  std::string LastModificationDate, CreationDate;
};

struct FindProductRequest : Request {
  explicit FindProductRequest(const std::vector<std::string>& productIds = {}) {
    AddFilter("id", productIds);
  }
  void AddImageSelect() { AddSelect("img"); }
};

struct FindProductWithPacksRequest : FindProductRequest {
  using FindProductRequest::FindProductRequest;

  bool WithPacks = true;
};

class StoreService final : public Service<StoreService> {
 public:
  using FailReason = PurchaseFailReason;
  using PurchaseResponse = Corvid::PurchaseResponse;

  static constexpr const char *TypeFront = "store_front", *TypeCurrency = "currency";
  static constexpr const char *DynamicTypeCard = "card", *PurchaseSourceStore = "store";
  static constexpr const char* PurchaseEndpoint = "store://purchase";

  Task<Reply<Store>> FetchStores(std::vector<std::string> types);
  Task<Reply<Store>> FetchStore(std::string type) { return FetchStores({std::move(type)}); }
  Task<Reply<std::shared_ptr<const DynamicStore>>> FetchDynamicStore(std::string collectibleType,
                                                                     std::vector<std::string> collectibleIds);
  // The newest products come first.
  Task<Reply<std::vector<Product>>> FetchStoreFrontProductsAsync();
  // The products for the home screen, in the server's order. None when the call failed.
  Task<std::optional<std::vector<Product>>> FetchShowcaseProductsAsync();

  Task<std::optional<ProductListData>> FetchProductInfo(FindProductRequest request,
                                                        std::stop_token token = {});
  Task<std::optional<ProductListData>> FetchProductInfoWithPackData(FindProductWithPacksRequest request);
  Task<std::optional<ProductListData>> FetchProductInfoWithPackAndCountData(
      FindProductWithPacksRequest request);

  // Tells the user when the call fails.
  Task<std::optional<std::vector<InAppPurchaseData>>> FetchIapCodes();

  // Only buys the item: StoreManager asks the user before, and celebrates afterwards.
  Task<PurchaseResult> Purchase(std::shared_ptr<const StoreItem> item, std::string source);

  // Both tell the user when nothing can be earned.
  static void AdvertiseWithVideos();
  static void AdvertiseWithAppDownloads();

 private:
  Task<PurchaseResult> PurchaseIap(PurchaseRequest request, std::string iapCode);
};
}  // namespace Corvid
