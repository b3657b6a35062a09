// What one tab of the currency store is opened with.
#pragma once
#include "app/store/Store.h"

namespace Corvid {
struct CurrencyStoreInitializationData {
  Corvid::Category Category;
  std::string Subtype;
};
}  // namespace Corvid
