// ProductDetailView: a product's page: the product itself, and each of its items.
#pragma once
#include "app/store/views/StoreHandlers.h"
#include "engine/scene/Component.h"

namespace Corvid {
class StoreItemList;
class StoreProductView;

class ProductDetailView final : public Component {
 public:
  // Raised for the product and for its single items alike, since both views get the same handler.
  Engine::Event<std::shared_ptr<StoreItem>> ItemPurchaseEvent;
  Engine::Event<const std::string&> DeeplinkClicked;

  void Initialize(const Product& product);

 private:
  void OnCreated() override;
  void OnPurchase(std::shared_ptr<StoreItem> item) { ItemPurchaseEvent.Raise(std::move(item)); }
  void OnDeeplinkClicked(const std::string& link) { DeeplinkClicked.Raise(link); }
  // Stops the purchase of the listed items; the product's own view is what calls this.
  void OnExpiration();

  Ref<StoreProductView> productView;
  Ref<StoreItemList> infoView;
};
}  // namespace Corvid
