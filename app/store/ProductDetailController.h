// ProductDetailController: the page of one product, where its items are bought. It leaves when the product is
// no longer to be had.
#pragma once
#include "app/net/Owed.h"
#include "app/store/ProductDetailInitializationData.h"
#include "app/store/Purchase.h"
#include "app/ui/navigation/IInitializer.h"
#include "app/ui/utilities/Renewal.h"
#include "engine/base/Latest.h"
#include "engine/scene/Component.h"

namespace Corvid {
class LoadingScreenController;
class ProductDetailView;

class ProductDetailController final : public Component,
                                      public ITypedInitializer<ProductDetailInitializationData> {
 public:
  void Initialize(const ProductDetailInitializationData& data) override;
  void TransitionOut() override;
  void OnRefreshProduct() {
    Forget(stock.Fetch([this] { return FetchProduct(); }));
  }

 private:
  void OnCreated() override;
  void OnEnabled() override;
  void InitializeProductInfo(Product product);
  void AwaitNext();
  Task<bool> FetchProduct();  // true when it has come
  // All products of the page's store. None when the store doesn't answer.
  Task<std::optional<std::vector<Product>>> FetchProducts();
  void Leave();

  void OnPurchaseItem(std::shared_ptr<StoreItem> item);
  void OnPurchaseComplete(bool success, std::optional<PurchaseFailReason> reason);
  void OnRedemptionComplete(const StoreItem& item, bool success);
  void OnProductPurchased(const ProductPurchasedEvent& event);
  void OnDeeplinkClicked(const std::string& link);

  Ref<ProductDetailView> productDetailView;
  Ref<LoadingScreenController> loadingScreen;

  // What the page was opened with, and the product as it is shown.
  ProductDetailInitializationData productData;
  bool isAway = false;  // another screen lies over the page, or the page is leaving
  Latest fetching;
  Owed stock;
  Renewal renewal{this};
};
}  // namespace Corvid
