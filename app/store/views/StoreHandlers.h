// Whom the store's views tell of a tap. They never buy or navigate themselves.
#pragma once
#include "app/Corvid.h"

namespace Corvid {
struct Category;
struct Product;
struct StoreItem;

using PurchaseHandler = Handler<void(std::shared_ptr<StoreItem>)>;
using ProductHandler = Handler<void(const Product&)>;
using CategoryHandler = Handler<void(const Category&)>;
}  // namespace Corvid
