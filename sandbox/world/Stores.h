// Stores: what is on sale. A product names its category, and that the stores which it stands in.
#pragma once
#include "sandbox/storage/Collection.h"

namespace Sandbox {

inline const Collection STORE_CATEGORIES{"store_categories", {{"type_ids", Kind::List}}};

// So that there is always something new and something about to end, a product may come again every
// "renewal_hours". Its "renewed_dates" are those of the present round, and its limits count within that
// round. An item with a "stock" is sold so often to all collectors together.
inline const Collection STORE_PRODUCTS{
    "store_products", {{"category_id"}, {"sort_order", Kind::Number}, {"is_showcased", Kind::Truth}}};

// Products that are sold for money, by the codes that the platform knows.
inline const Collection IN_APP_PURCHASES{"in_app_purchases", {{"code"}}};

}  // namespace Sandbox
