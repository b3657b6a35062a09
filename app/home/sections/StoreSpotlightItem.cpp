/*
 * Hands the record's product and its tap handler to the product view that draws them.
 */
#include "app/home/sections/StoreSpotlightItem.h"

#include "app/store/views/StoreProductView.h"
#include "engine/scene/ComponentTable.h"

namespace Corvid {
COMPONENT(StoreSpotlightItem, FIELD(productView))

void StoreSpotlightItem::Fill() {
  productView->Initialize(GetData()->Product, {}, GetData()->OnProduct);
}
}  // namespace Corvid
