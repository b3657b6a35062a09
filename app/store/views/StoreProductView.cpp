/*
 * Fills one product's view and keeps it in step with the clock. Initialize stores its own copy of
 * the product, and the later steps, from the tabs to the countdown and the links, read that copy,
 * so it is set first. Each call from the countdown rewrites the time text and the tabs; one that
 * finds no time left also closes purchases on the items and tells the caller. The picture comes
 * from a fetch that isn't waited for, and its event then fills the backdrop.
 */
#include "app/store/views/StoreProductView.h"

#include "app/core/config/URLs.h"
#include "app/core/text/TermLookup.h"
#include "app/net/pictures/TextureFetchAsync.h"
#include "app/routes/DeepLinkButtonPanel.h"
#include "app/store/views/ProductDeepLinkLookup.h"
#include "app/store/views/StoreItemList.h"
#include "app/store/views/StoreItemView.h"
#include "app/ui/formatting/UIUtility.h"
#include "app/ui/utilities/OptionalWidgets.h"
#include "engine/draw/pictures/Texture.h"
#include "engine/scene/ComponentTable.h"
#include "engine/ui/Picture.h"
#include "engine/ui/Text.h"
#include "engine/ui/controls/Button.h"
#include "engine/ui/layout/Rectangle.h"

namespace Corvid {
COMPONENT(StoreProductView, FIELD(titleText), FIELD(descriptionText), FIELD(image), FIELD(fetchTexture),
          FIELD(backdrop), FIELD(expirationText), FIELD(lastHoursText), FIELD(expirationRoot),
          FIELD(lastHoursRoot), FIELD(soldOutTabObject), FIELD(newTabObject), FIELD(lastChanceTabObject),
          FIELD(storeItemList), FIELD(storeItemView), FIELD(productButton), FIELD(deepLinkButtonPanel),
          FIELD(footerObject))

void StoreProductView::OnCreated() {
  // Initialize calls EnsureCreated before it starts the fetch, so the backdrop is already
  // listening when the picture comes.
  if (backdrop) Listen(fetchTexture->PictureCame, &StoreProductView::ShowBackdrop);
  if (deepLinkButtonPanel) Listen(deepLinkButtonPanel->DeeplinkClicked, &StoreProductView::OnDeeplinkClicked);
}

void StoreProductView::Initialize(const Product& value, const PurchaseHandler& onPurchase,
                                  const ProductHandler& onProduct, const Handler<void()>& onExpiration) {
  EnsureCreated();
  product = value;
  GetObject()->StandFor(product.GetId());
  ShowOptionalText(titleText, product.Data.Name);
  ShowOptionalText(descriptionText, product.Data.Description);
  ShowTabs();

  const bool canPurchase = !product.IsExpired();
  if (storeItemList) storeItemList->Initialize(product.StoreItems, onPurchase, canPurchase);
  storeItemView.Show(!product.StoreItems.empty());
  if (storeItemView && !product.StoreItems.empty())
    storeItemView->Initialize(product.StoreItems.front(), onPurchase, canPurchase);
  // The handler gets a copy made at the click, so it keeps its product even if it fills this view
  // anew.
  RewireButton(productButton, this, [this, onProduct] { onProduct(Product(product)); });

  StartCountdown(onExpiration);
  ShowLinks();
  fetchTexture->Init(URLs::GetStoreProductImageUrl(product.Data.Image), image);
  Forget(fetchTexture->Fetch());
}

// At most one tab shows: sold out goes before new, and new before last chance. A product that is
// both new and expiring soon is marked as new.
void StoreProductView::ShowTabs() {
  const bool isOver = product.IsExpired(), isSoldOut = product.AllStoreItemsSoldOut();
  soldOutTabObject.Show(!isOver && isSoldOut);
  newTabObject.Show(!isOver && !isSoldOut && product.IsNew());
  lastChanceTabObject.Show(!isSoldOut && !product.IsNew() && product.IsExpiringSoon());
}

// The countdown runs also without a text for it: a product that has run out can't be bought any more.
void StoreProductView::StartCountdown(const Handler<void()>& onExpiration) {
  // The view can be filled again, so the former product's countdown and texts go first. A product
  // without an end then leaves both texts hidden.
  expirationCountdown.Stop();
  expirationRoot.Show(false);
  lastHoursRoot.Show(false);
  if (!product.DoesExpire()) return;
  expirationCountdown.Until(product.GetExpirationDate(), [this, onExpiration](TimeSpan left) {
    ShowTimeLeft(left);
    if (left > TimeSpan()) return;
    storeItemList.Try(&StoreItemList::SetPurchaseState, false);
    storeItemView.Try(&StoreItemView::SetPurchaseState, false);
    onExpiration();
  });
}

void StoreProductView::ShowTimeLeft(TimeSpan left) {
  const std::string words =
      left > TimeSpan() ? TermLookup::Get("Common/Expires In") + " " + UIUtility::FormatTimeDisplay(left)
                        : TermLookup::Get("Common/Expired");
  // A template without the last-hours text keeps the ordinary one to the end.
  const bool isUrgent = lastHoursText && product.IsExpiringSoon();
  (isUrgent ? lastHoursText : expirationText).Try(&Text::SetText, words);
  lastHoursRoot.Show(isUrgent);
  expirationRoot.Show(!isUrgent);
  ShowTabs();
}

void StoreProductView::ShowLinks() {
  if (!deepLinkButtonPanel) return;
  ProductDeepLinkLookup words;
  footerObject.Show(deepLinkButtonPanel->Show(product.Data.Destinations, &words) > 0);
}

void StoreProductView::ShowBackdrop(const std::shared_ptr<Texture>& texture) {
  // For a picture 1000 high the cut starts at (0.92 - 0.44) * 1000 = 480 and is 440 high, so it
  // ends at 920. It takes the full width.
  static constexpr double BACKDROP_TOP = 0.92, BACKDROP_HEIGHT = 0.44;  // of the picture's height

  const double height = texture->GetHeight();
  backdrop->SetSprite({texture,
                       {0, (BACKDROP_TOP - BACKDROP_HEIGHT) * height, double(texture->GetWidth()),
                        BACKDROP_HEIGHT * height}});
}
}  // namespace Corvid
