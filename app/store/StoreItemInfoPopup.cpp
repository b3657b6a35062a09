/*
 * Shows one item with its product's image and passes on the user's consent: OnCreated wires the
 * button once, while Initialize supplies the item and the callback with which OnAccept answers the
 * popup.
 */
#include "app/store/StoreItemInfoPopup.h"

#include "app/campaigns/CampaignStoreItemView.h"
#include "engine/scene/ComponentTable.h"
#include "engine/ui/controls/Button.h"

namespace Corvid {
COMPONENT(StoreItemInfoPopup, FIELD(storeItemView), FIELD(acceptButton), BASE(CancellablePopup))

void StoreItemInfoPopup::OnCreated() {
  CancellablePopup::OnCreated();
  Wire(acceptButton, &StoreItemInfoPopup::OnAccept);
}

void StoreItemInfoPopup::Initialize(const std::shared_ptr<StoreItem>& item, const std::string& productImage,
                                    PopupCallback acceptedCallback) {
  acceptedEvent = std::move(acceptedCallback);
  storeItemView->Initialize(item, productImage);
}
}  // namespace Corvid
