// StoreItemInfoPopup: shows what an item holds and costs, and asks whether to buy it.
#pragma once
#include "app/ui/popups/Popup.h"

namespace Corvid {
class CampaignStoreItemView;
struct StoreItem;

class StoreItemInfoPopup final : public CancellablePopup {
 public:
  void Initialize(const std::shared_ptr<StoreItem>& item, const std::string& productImage,
                  PopupCallback acceptedCallback);

  void OnCreated() override;

 private:
  void OnAccept() { Answer(acceptedEvent); }

  Ref<CampaignStoreItemView> storeItemView;
  Ref<Button> acceptButton;
  PopupCallback acceptedEvent;
};
}  // namespace Corvid
