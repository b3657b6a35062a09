// StoreProductView: one product: its picture and words, whether it is new or about to go, and its items or
// the first of them. All parts but the picture may be left out.
#pragma once
#include "app/store/Store.h"
#include "app/store/views/StoreHandlers.h"
#include "app/ui/utilities/Countdown.h"
#include "engine/scene/Component.h"

namespace Corvid {
class DeepLinkButtonPanel;
class DeeplinkModel;
class StoreItemList;
class StoreItemView;
class TextureFetchAsync;

class StoreProductView final : public Component {
 public:
  Engine::Event<const std::string&> DeeplinkClicked;

  void Initialize(const Product& value, const PurchaseHandler& onPurchase,
                  const ProductHandler& onProduct = {}, const Handler<void()>& onExpiration = {});
  const std::string& GetProductId() const { return product.GetId(); }

 private:
  void OnCreated() override;
  void ShowTabs();
  void StartCountdown(const Handler<void()>& onExpiration);
  void ShowTimeLeft(TimeSpan left);
  void ShowLinks();
  void ShowBackdrop(const std::shared_ptr<Texture>& texture);
  void OnDeeplinkClicked(const std::string& link, const DeeplinkModel&) { DeeplinkClicked.Raise(link); }

  Ref<Text> titleText, descriptionText;
  Ref<Picture> image;
  Ref<TextureFetchAsync> fetchTexture;
  Ref<Picture> backdrop;  // shows the upper part of the product's picture once more
  // Each pair is a countdown and what it lies on. In the last hours the second takes the place of the first.
  Ref<Text> expirationText, lastHoursText;
  Ref<SceneObject> expirationRoot, lastHoursRoot;
  Ref<SceneObject> soldOutTabObject, newTabObject, lastChanceTabObject;
  Ref<StoreItemList> storeItemList;
  Ref<StoreItemView> storeItemView;
  Ref<Button> productButton;
  Ref<DeepLinkButtonPanel> deepLinkButtonPanel;
  Ref<SceneObject> footerObject;  // shown with the links

  Product product;
  Countdown expirationCountdown{this, Countdown::By::DeviceClock};
};
}  // namespace Corvid
