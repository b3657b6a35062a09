// StoreService: the client of the store, and the two ways to earn currency without paying.
#pragma once
#include "app/net/Service.h"
#include "app/store/Store.h"

namespace Corvid {
class StoreService final : public Service<StoreService> {
 public:
  static constexpr const char *STORE_FRONT = "store_front", *CURRENCY = "currency";

  // None when that failed, which is logged.
  Task<std::optional<Store>> FetchStore(std::string type);
  Task<std::shared_ptr<const DynamicStore>> FetchDynamicStore(std::string collectibleType,
                                                              std::vector<std::string> collectibleIds);

  // Both tell the user when there is nothing to be had.
  static void AdvertiseWithVideos();
  static void AdvertiseWithAppDownloads();
};
}  // namespace Corvid
