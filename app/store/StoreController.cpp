/*
 * Runs the store's screen in one of three modes: the front, one category, or a dynamic store that
 * is handed in ready made. The mode decides what Fetch asks for and which list is visible. A fetch
 * stores its result, redraws and then passes the products' ends to renewal, so that the next fetch
 * follows from them. Events about purchases and outdated offers lead to a new fetch or a redraw.
 * Choosing a tab or category works on the store already fetched, and choosing a product opens its
 * page.
 */
#include "app/store/StoreController.h"

#include "app/core/config/FeatureStateSettings.h"
#include "app/core/events/GlobalEventDispatcher.h"
#include "app/core/text/TermLookup.h"
#include "app/routes/LayoutDefinitions.h"
#include "app/services/AnalyticsManager.h"
#include "app/store/CurrencyStoreHelper.h"
#include "app/store/ProductDetailInitializationData.h"
#include "app/store/StoreManager.h"
#include "app/store/StoreService.h"
#include "app/store/views/StoreCategoryView.h"
#include "app/store/views/StoreView.h"
#include "app/ui/navigation/Navigator.h"
#include "app/ui/popups/PopupManager.h"
#include "app/ui/screens/LoadingScreenController.h"
#include "engine/scene/ComponentTable.h"
#include "engine/ui/controls/ScrollArea.h"

namespace Corvid {
COMPONENT(StoreController, FIELD(storeView), FIELD(loadingScreen), FIELD(categoryList), FIELD(productView),
          FIELD(productScroll), METHOD(Refresh))

void StoreController::OnCreated() {
  Listen(storeView->TabChosenEvent, &StoreController::OnTabChosen);
  Listen(storeView->FreeCoinsEvent, &StoreController::OnFreeCoins);
  Listen(storeView->AddCurrenciesEvent, &StoreController::OnAddCurrencies);
  Listen(GlobalEventDispatcher::Of<ProductPurchasedEvent>(), &StoreController::ProductPurchased);
  Listen(GlobalEventDispatcher::Of<ProductSoldOutEvent>(), &StoreController::Refresh);
  Listen(GlobalEventDispatcher::Of<OffersOutdatedEvent>(), &StoreController::Refresh);
}

void StoreController::Initialize(const StoreInitializationData& data) {
  // A dynamic store that is missing or has no products falls back to the front.
  if (!data.DynamicStore || data.DynamicStore->Products.empty()) {
    SetMode(Mode::StoreFront);
    storeView->ShowTabs({}, std::nullopt);
    return Refresh();
  }
  dynamic = data;
  SetMode(Mode::DynamicStore);
  storeView->ShowDynamicHeading();
  GenerateProductView(dynamic.DynamicStore->Products);
  AwaitNext(dynamic.DynamicStore->Products);
}

// ---- Fetching

Task<bool> StoreController::FetchStore() {
  // Both kinds of fetch share this member, so a fetch begun in one mode also overtakes one still
  // running for another.
  const Latest::Run run = fetching.Begin();
  loadingScreen->ShowDefault(!store);
  std::optional<Store> fetched =
      (co_await StoreService::Instance()->FetchStore(StoreService::TypeFront)).Data;
  // The newer run has shown the loading screen for itself, so this one must not hide it.
  if (!run.IsCurrent()) co_return false;
  loadingScreen->Hide();
  // The failure notice is only for a screen with nothing to show. After a failed refresh the
  // earlier store stays.
  if (!fetched && !store) storeView->ShowNotice(StoreView::Notice::Failure);
  if (!fetched) co_return false;

  store = std::move(fetched);
  // The search runs on the store just set. If the chosen category is gone, the mode must change
  // before ShowStore: that would otherwise fill the list of categories while it is hidden.
  if (mode == Mode::CategoryProducts && !FindSelectedCategory()) SetMode(Mode::StoreFront);
  ShowStore();
  AwaitNext(store->GetAllProducts());
  co_return true;
}

Task<bool> StoreController::FetchDynamicStore() {
  const Latest::Run run = fetching.Begin();
  loadingScreen->ShowDefault(false);
  const auto fetched =
      co_await StoreService::Instance()->FetchDynamicStore(dynamic.CollectibleType, dynamic.CollectibleIds);
  if (!run.IsCurrent()) co_return false;
  loadingScreen->Hide();
  if (!fetched) co_return false;
  // Only the products are replaced. The card type and ids stay, as the next fetch asks with them
  // again.
  dynamic.DynamicStore = *fetched.Data;
  GenerateProductView(dynamic.DynamicStore->Products);
  AwaitNext(dynamic.DynamicStore->Products);
  co_return true;
}

void StoreController::AwaitNext(const std::vector<Product>& products) {
  // Fetch reads the mode when it is called, so a change of mode in between is respected.
  renewal.After(GetEnds(products), loadingScreen, [this] { return Fetch(); });
}

void StoreController::ProductPurchased(const ProductPurchasedEvent& event) {
  const bool isDynamic = mode == Mode::DynamicStore;
  if (!isDynamic && !store) return;
  const StoreItem& item = *event.PurchasedStoreItem;
  // This is a copy, but it shares its items with the product on show, so TakePurchase below
  // updates the screen's own data.
  const std::optional<Product> listed =
      FindProduct(isDynamic ? dynamic.DynamicStore->Products : store->GetAllProducts(), item.ProductId);
  if (!listed) return;
  if (!listed->TakePurchase(item)) return Refresh();
  // A dynamic store must not get here, since ShowStore reads the fetched store, which may not
  // exist in that mode.
  if (!isDynamic && listed->ContainsPurchaseLimitedItem()) ShowStore();
}

// ---- Showing

void StoreController::SetMode(Mode value) {
  // Indexed by Mode, so the order must match the enum: StoreFront is 0, CategoryProducts 1 and
  // DynamicStore 2.
  static constexpr const char* EVENTS[] = {AnalyticsConstants::STORE_VIEW_STORE_FRONT,
                                           AnalyticsConstants::STORE_VIEW_CATEGORY,
                                           AnalyticsConstants::STORE_VIEW_DYNAMIC};
  mode = value;
  AnalyticsManager::TrackEvent(EVENTS[int(mode)]);
  categoryList.Show(mode == Mode::StoreFront);
  productView.Show(mode != Mode::StoreFront);
  // Halted first, so that a scroll still under way doesn't move the list off its new position. A
  // refresh that keeps the mode doesn't pass through here, and so doesn't set the position anew.
  productScroll->Halt();
  productScroll->SetAt({0, 1});
}

// Needs a fetched store. Its callers check for one, set it, or react to a category taken from it.
void StoreController::ShowStore() {
  const std::optional<int> selected = FindSelectedCategory();
  storeView->ShowTabs(store->Categories, selected);
  // With a category selected, the notice and the front's list are left as they are.
  if (selected) return GenerateProductView(store->Categories[size_t(*selected)].Products);

  const std::vector<Product> products = store->GetAllProducts();
  storeView->ShowNotice(products.empty() ? StoreView::Notice::NoProducts : StoreView::Notice::None);
  categoryList->Initialize(store->Categories, {this, &StoreController::OnCategory},
                           {this, &StoreController::OnProduct});
  StoreManager::PreparePrices(products);
}

void StoreController::GenerateProductView(const std::vector<Product>& products) {
  productView->Initialize(products, {}, {this, &StoreController::OnProduct});
  StoreManager::PreparePrices(products);
}

// The selection is kept as an id and turned into an index each time, because a fetch may reorder
// the categories. Outside CategoryProducts the answer is none, even if an id is left from an
// earlier choice. The third category gives 2.
std::optional<int> StoreController::FindSelectedCategory() const {
  const auto found = std::ranges::find(store->Categories, selectedCategoryId, &Category::GetId);
  if (mode != Mode::CategoryProducts || found == store->Categories.end()) return std::nullopt;
  return int(found - store->Categories.begin());
}

// ---- Choosing

void StoreController::OnTabChosen(std::optional<int> category) {
  if (!store) return;
  // The index counts in the order of the categories last given to ShowTabs. One out of range makes
  // at() throw.
  if (category) return OnCategory(store->Categories.at(size_t(*category)));
  SetMode(Mode::StoreFront);
  ShowStore();
}

void StoreController::OnCategory(const Category& category) {
  // The id and the mode must both be set before ShowStore, which finds the category by them.
  selectedCategoryId = category.GetId();
  SetMode(Mode::CategoryProducts);
  ShowStore();
}

void StoreController::OnProduct(const Product& product) {
  const bool isDynamic = mode == Mode::DynamicStore;
  AnalyticsManager::TrackStoreEvent(AnalyticsConstants::STORE_VIEW_PRODUCT, product.CategoryId,
                                    product.GetId(), isDynamic);
  // Of the cards only the first is reported, or an empty text when there are none.
  if (isDynamic)
    AnalyticsManager::TrackEvent(
        AnalyticsConstants::DYNAMIC_STORE_SELECTED_SET,
        {AnalyticsConstants::PRODUCT_ID, product.GetId(), AnalyticsConstants::CARD_ID,
         dynamic.CollectibleIds.empty() ? "" : dynamic.CollectibleIds.front()});
  // The page gets the mode and the card ids along with the product, so that it can fetch from the
  // same kind of store later.
  Navigator::Open(LayoutDefinitions::GetProductDetailScreen(
      ProductDetailInitializationData{product, isDynamic, dynamic.CollectibleIds}));
}

void StoreController::OnAddCurrencies() {
  Forget(CurrencyStoreHelper::Navigate({}, false));
}

// ---- Free coins

void StoreController::OnFreeCoins() {
  AnalyticsManager::TrackEvent(AnalyticsConstants::STORE_VIEW_FREE_COINS);
  ShowFreeCoinsMenu();
}

void StoreController::ShowFreeCoinsMenu() {
  const FeatureState newAds =
      FeatureStateSettings::GetFeatureState(FeatureStateSettings::FEATURE_KEY_NEW_ADS, FeatureState::On);
  // Any state but On leads to the older menu.
  if (newAds == FeatureState::On)
    ShowNewFreeCurrencyPopup();
  else
    ShowOldFreeCurrencyPopup();
}

void StoreController::ShowNewFreeCurrencyPopup() {
  PopupManager::Instance()->InstantiateFreeCurrencyPopup(StoreService::AdvertiseWithVideos,
                                                         StoreService::AdvertiseWithAppDownloads);
}

void StoreController::ShowOldFreeCurrencyPopup() {
  // The order of the labels sets the index that OnFreeCoinsOption receives: 0 for videos, 1 for
  // apps.
  PopupManager::Instance()->InstantiateButtonListPopup(
      {TermLookup::Get("Store/FREE_COIN_VIDEOS"), TermLookup::Get("Store/FREE_COIN_APPS")}, OnFreeCoinsOption,
      {});
}

// Any other index does nothing.
void StoreController::OnFreeCoinsOption(int index) {
  if (index == 0) StoreService::AdvertiseWithVideos();
  if (index == 1) StoreService::AdvertiseWithAppDownloads();
}
}  // namespace Corvid
