/*
 * Shows one product, sells its items and keeps the page in step with the store. Initialize fills
 * the view from the product it is given. Every later fetch goes through FetchProduct, which looks
 * the product up again by id and either shows the new copy or leaves the page. Two members are
 * shared by these paths: isAway holds fetches back while the page is covered or leaving, and
 * fetching lets an overtaken reply be dropped. A purchase reports back through callbacks, which
 * decide between a redraw, a new fetch and leaving.
 */
#include "app/store/ProductDetailController.h"

#include "app/core/events/GlobalEventDispatcher.h"
#include "app/core/text/TermLookup.h"
#include "app/net/NetworkUtility.h"
#include "app/routes/DeepLinkManager.h"
#include "app/routes/LayoutDefinitions.h"
#include "app/services/AnalyticsManager.h"
#include "app/store/StoreManager.h"
#include "app/store/StoreService.h"
#include "app/store/views/ProductDetailView.h"
#include "app/ui/navigation/NavigationManager.h"
#include "app/ui/navigation/Navigator.h"
#include "app/ui/popups/PopupManager.h"
#include "app/ui/screens/LoadingScreenController.h"
#include "engine/scene/ComponentTable.h"

namespace Corvid {
COMPONENT(ProductDetailController, FIELD(productDetailView), FIELD(loadingScreen), METHOD(OnRefreshProduct))

void ProductDetailController::OnCreated() {
  Listen(productDetailView->ItemPurchaseEvent, &ProductDetailController::OnPurchaseItem);
  Listen(productDetailView->DeeplinkClicked, &ProductDetailController::OnDeeplinkClicked);
  Listen(GlobalEventDispatcher::Of<ProductPurchasedEvent>(), &ProductDetailController::OnProductPurchased);
}

void ProductDetailController::Initialize(const ProductDetailInitializationData& data) {
  productData = data;
  // Without an id there is nothing to look up in the store: the view isn't filled, and no renewal
  // is set.
  if (data.Product.GetId().empty()) return;
  InitializeProductInfo(data.Product);
  AwaitNext();
  // Home's products come without a category, and without what the user has bought of them.
  if (!data.IsDynamicStore && data.Product.CategoryId.empty())
    Forget(stock.Fetch([this] { return Owed::Silently([this] { return FetchProduct(); }); }));
}

void ProductDetailController::TransitionOut() {
  // FetchProduct returns before its own Hide when its run is no longer current, so the loading
  // screen has to be hidden here.
  isAway = true;
  fetching.Forget();
  loadingScreen->Hide();
}

void ProductDetailController::OnEnabled() {
  // The flag is cleared before the fetch, since FetchProduct does nothing while it is set. When
  // the page is enabled without having been away, nothing is fetched.
  if (std::exchange(isAway, false)) OnRefreshProduct();
}

// Taken by value because OnRedemptionComplete passes productData.Product itself: a copy is moved
// back into the member, not the member onto itself.
void ProductDetailController::InitializeProductInfo(Product product) {
  productData.Product = std::move(product);
  productDetailView->Initialize(productData.Product);
  StoreManager::PreparePrices({productData.Product});
}

void ProductDetailController::AwaitNext() {
  renewal.After(GetEnds({productData.Product}), loadingScreen, [this] { return FetchProduct(); });
}

// A page that is away fetches when the user comes back. Nobody is sent off a page just because the time of
// its product has run out.
Task<bool> ProductDetailController::FetchProduct() {
  // A copy, since productData may be replaced while the reply is awaited.
  const std::string id = productData.Product.GetId();
  // Counts as done although nothing was fetched: OnEnabled starts a new fetch when the page is
  // shown again.
  if (id.empty() || isAway) co_return true;
  const Latest::Run run = fetching.Begin();
  loadingScreen->ShowDefault(false);

  const std::optional<std::vector<Product>> onSale = co_await FetchProducts();
  // A newer run, or TransitionOut, has charge of the loading screen by now, so an overtaken run
  // leaves it alone.
  if (!run.IsCurrent()) co_return false;
  loadingScreen->Hide();
  if (!onSale) co_return false;
  const std::optional<Product> product = FindProduct(*onSale, id);
  if (!product) {
    // The store has answered, so the result is true even though the product is gone. A silent
    // fetch leaves the old product on the page.
    if (!Owed::IsSilent()) Leave();
    co_return true;
  }
  // StoreController refreshes its lists on this event.
  if (product->AllStoreItemsSoldOut()) GlobalEventDispatcher::Dispatch(ProductSoldOutEvent());
  InitializeProductInfo(*product);
  AwaitNext();
  co_return true;
}

Task<std::optional<std::vector<Product>>> ProductDetailController::FetchProducts() {
  const Ref<StoreService> store = StoreService::Instance();
  if (!productData.IsDynamicStore) co_return (co_await store->FetchStoreFrontProductsAsync()).Data;
  const auto dynamic =
      co_await store->FetchDynamicStore(StoreService::DynamicTypeCard, productData.CollectibleIds);
  // No answer must not turn into an empty list: FetchProduct would take that for a store without
  // the product, and leave the page.
  if (!dynamic) co_return std::nullopt;
  co_return (*dynamic.Data)->Products;
}

// A notification opens the product without a way back: then the store comes next.
void ProductDetailController::Leave() {
  // Several paths can end here for one purchase, and only the first may navigate. A page that is
  // already covered doesn't navigate either.
  if (std::exchange(isAway, true)) return;
  if (NavigationManager::Instance()->CanNavigateBack()) return Navigator::NavigateBack();
  Navigator::Open(LayoutDefinitions::GetStoreScreen(), {.clearStack = true});
}

void ProductDetailController::OnPurchaseItem(std::shared_ptr<StoreItem> item) {
  if (!NetworkUtility::IsInternetReachable()) {
    PopupManager::Instance()->Instantiate(StoreManager::GetIapNotInitializedPopupMessage());
    return;
  }
  // The lambda holds the shared pointer, so the item outlives the purchase even if a fetch
  // replaces the product meanwhile.
  const auto redeemed = [this, item](bool success, bool, int) { OnRedemptionComplete(*item, success); };
  Forget(StoreManager::Instance()->InitiatePurchaseSequence(
      item, StoreService::PurchaseSourceStore, productData.IsDynamicStore,
      {.redemptionCompleteCb = {this, redeemed},
       .purchaseCompleteCb = {this, &ProductDetailController::OnPurchaseComplete}}));
}

void ProductDetailController::OnPurchaseComplete(bool success, std::optional<PurchaseFailReason>) {
  if (success && !productData.Product.IsValidForUser()) Leave();
}

// Also when what was bought couldn't be shown.
void ProductDetailController::OnRedemptionComplete(const StoreItem& item, bool success) {
  if (isAway) return;
  // TakePurchase runs only after a success. It writes the new count into the shared item, so it
  // has to come before the redraw. A failure, or a change that goes beyond the count, leads to a
  // fetch.
  const bool isUpToDate = success && productData.Product.TakePurchase(item);
  InitializeProductInfo(productData.Product);
  if (!isUpToDate) OnRefreshProduct();
}

// A product that a late grant has used up must not be paid for again.
void ProductDetailController::OnProductPurchased(const ProductPurchasedEvent& event) {
  // False for an item bought on this page, which OnRedemptionComplete deals with.
  if (productData.Product.TakeForeignPurchase(*event.PurchasedStoreItem))
    productDetailView->Initialize(productData.Product);
}

void ProductDetailController::OnDeeplinkClicked(const std::string& link) {
  AnalyticsManager::TrackEvent(AnalyticsConstants::STORE_LINK_CLICKED, {AnalyticsConstants::LINK, link});
  Forget(DeepLinkManager::Instance()->Navigate(link, DeepLinkSource::PRODUCT));
}
}  // namespace Corvid
