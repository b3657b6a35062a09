// StoreItemView: one store item: its price, what is left of it, and what it holds. A template has as many of
// these parts as it has room for; only the price's text is a must.
#pragma once
#include "app/net/Owed.h"
#include "app/store/CurrencyCostData.h"
#include "app/store/views/StoreHandlers.h"
#include "app/ui/utilities/Countdown.h"
#include "engine/scene/Component.h"
#include "engine/scene/TemplateList.h"

namespace Corvid {
class LoadingScreenController;
class ProfileAvatar;
class Redeemable;
class RedeemableContainerView;

class StoreItemView : public Component {
 public:
  void Initialize(const std::shared_ptr<StoreItem>& item, const PurchaseHandler& onPurchase,
                  bool canPurchase);
  // False: the offer has ended.
  void SetPurchaseState(bool canPurchase);

 protected:
  void OnCreated() override;

 private:
  // Puts a word in place of the price. None: the item can be bought.
  void CoverPrice(const char* term);
  void ShowCost();
  std::string WordMissingPrice() const;
  void SetStoreItemInfo(const Redeemable& bundle);
  void SetPurchaseLimit(const StoreItem& item);
  void SetContainerInfo(const Redeemable& bundle);
  void SetAvatars(const std::vector<std::string>& ids);
  Task<bool> FetchAvatars(std::vector<std::string> ids, Latest::Run run);
  void SetCurrencyInfo(int gems, int coins);

  Ref<Button> purchaseButton;
  Ref<Text> costText;
  Ref<SceneObject> gemCostIcon, coinCostIcon, soldOutRoot;
  // These stand in for a price that the platform doesn't tell. Both may hold markup.
  std::string cannotAccessTextTemplate = "<color=#FF8000>{0}</color>";
  std::string cannotAccessButtonIcon = "<sprite=alert>";

  Ref<SceneObject> purchaseLimitRoot, storeItemInfoRoot;
  Ref<Text> purchaseLimitText, storeItemInfo;

  Ref<RedeemableContainerView> containerViewTemplate;
  std::vector<Ref<SceneObject>> containerObjects;  // shown with items that hold packs or cards
  std::string collectiblesTitleTerm = "Store/COLLECTIBLES_TITLE_PLURAL";
  std::string collectibleCountPerItemTerm = "Store/COLLECTIBLE_COUNT_PER_ITEM_PLURAL";

  Ref<SceneObject> avatarRoot, currencyRoot;
  Ref<ProfileAvatar> avatarTemplate;
  Ref<LoadingScreenController> loadingScreen;  // shown while the avatars load
  Ref<Text> avatarTitle, currencyTitle, currencyDescription;

  CurrencyCostData cost;
  bool hasStoreInfo = false;
  Countdown expirationCountdown{this, Countdown::By::DeviceClock};
  TemplateList<RedeemableContainerView> containerViews;
  TemplateList<ProfileAvatar> avatarViews;
  Owed avatarFetch;
};
}  // namespace Corvid
