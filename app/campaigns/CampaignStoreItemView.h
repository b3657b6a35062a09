// CampaignStoreItemView: a store item with the picture of its product, where that isn't shown itself.
#pragma once
#include "app/store/views/StoreItemView.h"

namespace Corvid {
class TextureFetchAsync;

class CampaignStoreItemView final : public StoreItemView {
 public:
  using ItemHandler = Handler<void(std::shared_ptr<StoreItem>, const std::string& productImage)>;

  // Both buttons of the item call the handler.
  void Initialize(const std::shared_ptr<StoreItem>& item, const std::string& productImage,
                  const ItemHandler& onItem = {});

 private:
  // All may be unset.
  Ref<Picture> image;
  Ref<TextureFetchAsync> fetchTexture;
  Ref<Button> storeItemInfoPopupButton, storeItemPurchasePopupButton;
};
}  // namespace Corvid
