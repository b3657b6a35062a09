// StoreController: the store's screen: its front, one category, or the products that may hold certain cards.
// It sells nothing itself: a tap opens the product's page.
#pragma once
#include "app/store/Store.h"
#include "app/store/StoreInitializationData.h"
#include "app/ui/navigation/IInitializer.h"
#include "app/ui/utilities/Renewal.h"
#include "engine/base/Latest.h"
#include "engine/scene/Component.h"

namespace Corvid {
class LoadingScreenController;
class StoreCategoryList;
class StoreCategoryView;
class StoreView;

class StoreController final : public Component, public ITypedInitializer<StoreInitializationData> {
 public:
  enum class Mode { StoreFront, CategoryProducts, DynamicStore };

  // Can be called from anywhere in the app. Lets the user choose between a video and the offer wall.
  static void ShowFreeCoinsMenu();

  void Initialize(const StoreInitializationData& data) override;
  // What is shown stays until the store has come.
  void Refresh() {
    Forget(offers.Fetch([this] { return Fetch(); }));
  }

 private:
  static void ShowNewFreeCurrencyPopup();
  static void ShowOldFreeCurrencyPopup();
  static void OnFreeCoinsOption(int index);

  void OnCreated() override;
  // True when it has come.
  Task<bool> Fetch() { return mode == Mode::DynamicStore ? FetchDynamicStore() : FetchStore(); }
  Task<bool> FetchStore();
  Task<bool> FetchDynamicStore();
  void AwaitNext(const std::vector<Product>& products);

  void SetMode(Mode value);
  void ShowStore();
  void GenerateProductView(const std::vector<Product>& products);
  std::optional<int> FindSelectedCategory() const;

  void OnTabChosen(std::optional<int> category);
  void OnCategory(const Category& category);
  void OnProduct(const Product& product);
  void OnFreeCoins();
  void OnAddCurrencies();
  void ProductPurchased(const ProductPurchasedEvent& event);

  Ref<StoreView> storeView;
  Ref<LoadingScreenController> loadingScreen;
  Ref<StoreCategoryList> categoryList;
  Ref<StoreCategoryView> productView;
  Ref<ScrollArea> productScroll;

  Mode mode = Mode::StoreFront;
  std::optional<Store> store;  // none until it has come
  std::string selectedCategoryId;
  StoreInitializationData dynamic;  // what to show; its DynamicStore is set in that mode alone
  Latest fetching;
  Owed offers;
  Renewal renewal{this};
};
}  // namespace Corvid
