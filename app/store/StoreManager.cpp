#include "app/store/StoreManager.h"

#include "app/core/text/TermLookup.h"
#include "app/routes/LayoutDefinitions.h"
#include "app/store/ProductDetailInitializationData.h"
#include "app/store/StoreInitializationData.h"
#include "app/store/StoreService.h"
#include "app/ui/loading/LoadingLease.h"
#include "app/ui/navigation/Navigator.h"
#include "app/ui/popups/PopupManager.h"

namespace Corvid {
Task<std::optional<Product>> StoreManager::FetchStoreFrontProduct(std::string productId) {
  const std::optional<Store> store = co_await StoreService::Instance()->FetchStore(StoreService::STORE_FRONT);
  if (!store) co_return std::nullopt;
  for (const Product& product : store->GetAllProducts())
    if (product.GetId() == productId) co_return product;
  co_return std::nullopt;
}

static void ShowNoDynamicProducts() {
  PopupManager::Instance()->Instantiate(
      {.title = TermLookup::Get("Store/NO_DYNAMIC_PRODUCTS_TITLE"),
       .message = TermLookup::Get("Store/NO_DYNAMIC_PRODUCTS_MESSAGE", "<sprite=swap>"),
       .confirmText = TermLookup::Get("Common/Ok")});
}

Task<> StoreManager::OpenDynamicStore(std::string collectibleType, std::vector<std::string> collectibleIds) {
  LoadingLease loading;
  const auto store = co_await StoreService::Instance()->FetchDynamicStore(collectibleType, collectibleIds);
  loading.Release();
  if (!store) co_return PopupManager::Instance()->DisplayServerErrorPopup();
  if (store->Products.empty()) co_return ShowNoDynamicProducts();
  Navigator::Open(store->Products.size() == 1
                      ? LayoutDefinitions::GetProductDetailScreen(
                            ProductDetailInitializationData{store->Products.front(), true, collectibleIds})
                      : LayoutDefinitions::GetDynamicStoreScreen(
                            StoreInitializationData{store, collectibleType, collectibleIds}));
}
}  // namespace Corvid
