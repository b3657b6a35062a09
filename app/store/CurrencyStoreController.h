// CurrencyStoreController: one tab of the currency store: the products of a category, which it sells
// directly.
#pragma once
#include "app/store/CurrencyStoreInitializationData.h"
#include "app/ui/navigation/IInitializer.h"
#include "app/ui/utilities/Renewal.h"
#include "engine/base/Latest.h"
#include "engine/scene/Component.h"

namespace Corvid {
class LoadingScreenController;
class StoreCategoryView;

class CurrencyStoreController final : public Component,
                                      public ITypedInitializer<CurrencyStoreInitializationData> {
 public:
  void Initialize(const CurrencyStoreInitializationData& data) override;
  // What is shown stays until the store has come, and when that comes without this tab.
  void Refresh() {
    Forget(offers.Fetch([this] { return FetchStore(); }));
  }

 private:
  void OnCreated() override;
  Task<bool> FetchStore();  // true when it has come
  void AwaitNext();
  void GenerateProducts(std::vector<Product> value);
  void OnPurchaseItem(std::shared_ptr<StoreItem> item);
  void OnRedemptionComplete(const StoreItem& item, bool success);
  void OnProductPurchased(const ProductPurchasedEvent& event);

  Ref<LoadingScreenController> loadingScreen;
  Ref<StoreCategoryView> categoryView;

  std::string subtype;
  std::vector<Product> products;
  Latest fetching;
  Owed offers;
  Renewal renewal{this};
};
}  // namespace Corvid
