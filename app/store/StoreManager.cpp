#include "app/store/StoreManager.h"

#include "app/store/StoreService.h"

namespace Corvid {
Task<std::optional<Product>> StoreManager::FetchStoreFrontProduct(std::string productId) {
  const std::optional<Store> store = co_await StoreService::Instance()->FetchStore(StoreService::STORE_FRONT);
  if (!store) co_return std::nullopt;
  for (const Product& product : store->GetAllProducts())
    if (product.GetId() == productId) co_return product;
  co_return std::nullopt;
}
}  // namespace Corvid
