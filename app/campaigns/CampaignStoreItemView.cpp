/*
 * Sets up a store item's view through its base class, points both of its buttons at one handler,
 * and starts fetching the product's picture without waiting for it.
 */
#include "app/campaigns/CampaignStoreItemView.h"

#include "app/core/config/URLs.h"
#include "app/net/pictures/TextureFetchAsync.h"
#include "app/ui/utilities/OptionalWidgets.h"
#include "engine/scene/ComponentTable.h"
#include "engine/ui/Picture.h"
#include "engine/ui/controls/Button.h"

namespace Corvid {
COMPONENT(CampaignStoreItemView, FIELD(image), FIELD(fetchTexture), FIELD(storeItemInfoPopupButton),
          FIELD(storeItemPurchasePopupButton), BASE(StoreItemView))

void CampaignStoreItemView::Initialize(const std::shared_ptr<StoreItem>& item,
                                       const std::string& productImage, const ItemHandler& onItem) {
  StoreItemView::Initialize(item, {}, true);
  // The closure holds copies of the item, the image name and the handler, since a click comes
  // after these references have ended.
  for (const Ref<Button>& button : {storeItemInfoPopupButton, storeItemPurchasePopupButton})
    RewireButton(button, this, [item, productImage, onItem] { onItem(item, productImage); });
  // The buttons are wired by now, so a view without a picture still responds to them.
  if (!image || !fetchTexture) return;
  fetchTexture->Init(URLs::GetStoreProductImageUrl(productImage), image);
  Forget(fetchTexture->Fetch());
}
}  // namespace Corvid
