// StoreManager: the store, as the rest of the app asks for it.
#pragma once
#include "app/core/startup/IStartupSystemAsync.h"
#include "app/store/Store.h"
#include "engine/base/Singleton.h"

namespace Corvid {
class StoreManager final : public StartupSingleton<StoreManager>, public IStartupSystemAsync {
 public:
  Task<bool> StartupAsync() override { co_return true; }

  // None when it isn't on sale, or the store doesn't answer.
  Task<std::optional<Product>> FetchStoreFrontProduct(std::string productId);
  // Leads to the products in which these cards can be found, or tells the user that there are none.
  Task<> OpenDynamicStore(std::string collectibleType, std::vector<std::string> collectibleIds);
};
}  // namespace Corvid
