// What the store is opened with. Empty: its front.
#pragma once
#include "app/Corvid.h"

namespace Corvid {
struct DynamicStore;

struct StoreInitializationData {
  std::shared_ptr<const Corvid::DynamicStore> DynamicStore;
  std::string CollectibleType;
  std::vector<std::string> CollectibleIds;
};
}  // namespace Corvid
