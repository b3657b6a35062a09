// What a product's screen is opened with.
#pragma once
#include "app/store/Store.h"

namespace Corvid {
struct ProductDetailInitializationData {
  Corvid::Product Product;
  bool IsDynamicStore = false;
  std::vector<std::string> CollectibleIds;  // the cards of the dynamic store
};
}  // namespace Corvid
