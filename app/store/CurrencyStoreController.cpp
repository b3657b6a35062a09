/*
 * Keeps one category's products on show, sells them and fetches them again. Initialize, a fetch
 * and a purchase all hand their list to GenerateProducts, which stores it, refills the view and
 * prepares the prices. A purchase is first applied to the products at hand, and the store is
 * fetched only if that fails.
 */
#include "app/store/CurrencyStoreController.h"

#include "app/core/events/GlobalEventDispatcher.h"
#include "app/store/StoreManager.h"
#include "app/store/StoreService.h"
#include "app/store/views/StoreCategoryView.h"
#include "app/ui/screens/LoadingScreenController.h"
#include "engine/scene/ComponentTable.h"

namespace Corvid {
COMPONENT(CurrencyStoreController, FIELD(loadingScreen), FIELD(categoryView), METHOD(Refresh))

void CurrencyStoreController::OnCreated() {
  Listen(GlobalEventDispatcher::Of<ProductPurchasedEvent>(), &CurrencyStoreController::OnProductPurchased);
}

void CurrencyStoreController::Initialize(const CurrencyStoreInitializationData& data) {
  subtype = data.Subtype;
  GenerateProducts(data.Category.Products);
  AwaitNext();
}

void CurrencyStoreController::AwaitNext() {
  // The ends are read from products, so this has to follow GenerateProducts.
  renewal.After(GetEnds(products), loadingScreen, [this] { return FetchStore(); });
}

Task<bool> CurrencyStoreController::FetchStore() {
  const Latest::Run run = fetching.Begin();
  loadingScreen->ShowDefault(false);
  const std::optional<Store> store =
      (co_await StoreService::Instance()->FetchStore(StoreService::TypeCurrency)).Data;
  // A run that is no longer current touches neither the loading screen nor the products.
  if (!run.IsCurrent()) co_return false;
  loadingScreen->Hide();
  if (!store) co_return false;

  const auto own = std::ranges::find(store->Categories, subtype,
                                     [](const Category& each) { return each.Data.InternalTag; });
  // If categories came but not this one, neither branch runs and the old products stay; only a
  // store without categories empties the tab.
  if (own != store->Categories.end())
    GenerateProducts(own->Products);
  else if (store->Categories.empty())
    GenerateProducts({});
  AwaitNext();
  co_return true;
}

void CurrencyStoreController::GenerateProducts(std::vector<Product> value) {
  products = std::move(value);
  categoryView->Initialize(products, {this, &CurrencyStoreController::OnPurchaseItem});
  StoreManager::PreparePrices(products);
}

void CurrencyStoreController::OnPurchaseItem(std::shared_ptr<StoreItem> item) {
  // The lambda holds its own shared_ptr, which keeps the item alive until the redemption is over.
  const auto redeemed = [this, item](bool success, bool, int) { OnRedemptionComplete(*item, success); };
  Forget(StoreManager::Instance()->InitiatePurchaseSequence(item, StoreService::PurchaseSourceStore, false,
                                                            {.redemptionCompleteCb = {this, redeemed}}));
}

void CurrencyStoreController::OnRedemptionComplete(const StoreItem& item, bool success) {
  // Looked up by id, because a fetch may have replaced the list during the purchase.
  const std::optional<Product> product = FindProduct(products, item.ProductId);
  if (!product) return;
  // A failed redemption never reaches TakePurchase: the products are shown again as they are, then
  // fetched.
  const bool isUpToDate = success && product->TakePurchase(item);
  GenerateProducts(products);
  if (!isUpToDate) Refresh();
}

// A product that a late grant has used up must not be paid for again.
void CurrencyStoreController::OnProductPurchased(const ProductPurchasedEvent& event) {
  const StoreItem& item = *event.PurchasedStoreItem;
  const std::optional<Product> product = FindProduct(products, item.ProductId);
  if (product && product->TakeForeignPurchase(item)) GenerateProducts(products);
}
}  // namespace Corvid
