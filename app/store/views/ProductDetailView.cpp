/*
 * Hands a product to its main view and to the list of its items, and passes their purchases and
 * links on as its own events.
 */
#include "app/store/views/ProductDetailView.h"

#include "app/store/views/StoreItemList.h"
#include "app/store/views/StoreProductView.h"
#include "engine/scene/ComponentTable.h"

namespace Corvid {
COMPONENT(ProductDetailView, FIELD(productView), FIELD(infoView))

void ProductDetailView::OnCreated() {
  Listen(productView->DeeplinkClicked, &ProductDetailView::OnDeeplinkClicked);
}

void ProductDetailView::Initialize(const Product& product) {
  const PurchaseHandler onPurchase{this, &ProductDetailView::OnPurchase};
  productView.Show();
  productView->Initialize(product, onPurchase, {}, {this, &ProductDetailView::OnExpiration});
  // The items don't watch the product's own expiry; OnExpiration turns them off when the main view
  // reports it.
  infoView->Initialize(product.StoreItems, onPurchase, !product.IsExpired());
}

void ProductDetailView::OnExpiration() {
  infoView->SetPurchaseState(false);
}
}  // namespace Corvid
