// StorePopups: the calls of PopupManager that show an item, tell of too little currency, and of the ways to
// more.
#include "app/core/config/FeatureStateSettings.h"
#include "app/core/text/TermLookup.h"
#include "app/services/AnalyticsManager.h"
#include "app/store/CurrencyStoreHelper.h"
#include "app/store/CurrencyType.h"
#include "app/store/EarnCurrencyPopup.h"
#include "app/store/StoreItemInfoPopup.h"
#include "app/store/StoreService.h"
#include "app/ui/popups/PopupOpening.h"
#include "app/ui/popups/PopupPanel.h"

namespace Corvid {

// Gems are handed to ShowNotEnoughGems, which has its own wording and a way to the currency store.
// What follows serves coins and, with a title but no message, other currencies.
void PopupManager::InstantiateGetMoreCurrencyPopup(int currencyNeeded, CurrencyType currencyType,
                                                   CurrencyExpenseType expenseType,
                                                   const PopupCallback& confirmCallback,
                                                   const PopupCallback& cancelCallback) {
  AnalyticsManager::TrackEvent(AnalyticsConstants::STORE_VIEW_GET_MORE_CURRENCY);
  if (currencyType == CurrencyType::Gems)
    return ShowNotEnoughGems(currencyNeeded, expenseType, confirmCallback, cancelCallback);

  PopupData data{.title = TermLookup::Get("Store/COINS_NEEDED_TITLE")};
  if (currencyType == CurrencyType::Coins)
    data.message = TermLookup::Get(expenseType == CurrencyExpenseType::ACTION
                                       ? "Store/NOT_ENOUGH_COINS_TO_PERFORM_ACTION_BODY"
                                       : "Store/NOT_ENOUGH_COINS_TO_PERFORM_PURCHASE_BODY",
                                   currencyNeeded);
  // If a popup for this case is configured, it offers videos and app downloads as ways to earn
  // coins. Its ways out are those two and cancelCallback; confirmCallback isn't used for coins.
  if (currencyType == CurrencyType::Coins && !notEnoughCurrencyPopup.empty()) {
    Open<EarnCurrencyPopup>(notEnoughCurrencyPopup, StoreService::AdvertiseWithVideos,
                            StoreService::AdvertiseWithAppDownloads, cancelCallback,
                            TermLookup::Get("Store/NEED_MORE_CURRENCY"), data.message);
    return;
  }
  // Where there is no store for the currency, the popup's one button gives up what was begun.
  if (currencyType == CurrencyType::Coins ||
      !FeatureStateSettings::IsOn(FeatureStateSettings::FEATURE_KEY_CURRENCY_STORE))
    data.confirmCallback = cancelCallback;
  Instantiate(std::move(data));
}

// An action is tested first, so a popup of its own changes the text only for purchases. A purchase
// with the store on reads GEMS_NEEDED_TO_PERFORM_PURCHASE_BODY in the general popup, but
// NOT_ENOUGH_GEMS_BODY in the special one, where the store's state no longer matters.
static const char* GemsMessageTerm(bool isForAction, bool isStoreOn, bool hasOwnPopup) {
  if (isForAction)
    return isStoreOn ? "Store/GEMS_NEEDED_TO_PERFORM_ACTION_BODY"
                     : "Store/NOT_ENOUGH_GEMS_TO_PERFORM_ACTION_BODY";
  if (hasOwnPopup) return "Store/NOT_ENOUGH_GEMS_BODY";
  return isStoreOn ? "Store/GEMS_NEEDED_TO_PERFORM_PURCHASE_BODY"
                   : "Store/NOT_ENOUGH_GEMS_TO_PERFORM_PURCHASE_BODY";
}

Ref<EarnCurrencyPopup> PopupManager::InstantiateFreeCurrencyPopup(PopupCallback watchVideoCallback,
                                                                  PopupCallback playAppsCallback,
                                                                  PopupCallback cancelCallback) {
  // This is the class that also tells of missing coins, opened here from another path and without
  // a title or message, as nothing is being bought.
  return Open<EarnCurrencyPopup>(earnCurrencyPopup, std::move(watchVideoCallback),
                                 std::move(playAppsCallback), std::move(cancelCallback));
}

Ref<StoreItemInfoPopup> PopupManager::InstantiateStoreItemInfoPopup(std::shared_ptr<StoreItem> item,
                                                                    const std::string& productImage,
                                                                    PopupCallback acceptedCallback) {
  // The arguments after the path match those of StoreItemInfoPopup::Initialize, so the two lists
  // have to change together.
  return Open<StoreItemInfoPopup>(storeItemInfoPopup, std::move(item), productImage,
                                  std::move(acceptedCallback));
}

void PopupManager::ShowNotEnoughGems(int needed, CurrencyExpenseType expenseType,
                                     const PopupCallback& confirmCallback,
                                     const PopupCallback& cancelCallback) {
  const bool isStoreOn = FeatureStateSettings::IsOn(FeatureStateSettings::FEATURE_KEY_CURRENCY_STORE);
  const bool hasOwnPopup = !notEnoughGemsPopup.empty();
  const char* term = GemsMessageTerm(expenseType == CurrencyExpenseType::ACTION, isStoreOn, hasOwnPopup);
  // The confirm button starts out as a way to give up, which is right for a popup with a single
  // button. It gets another meaning below if the store is on.
  PopupData data{
      .title = TermLookup::Get(hasOwnPopup ? "Store/NOT_ENOUGH_GEMS_TITLE" : "Store/GEMS_NEEDED_TITLE"),
      .message = TermLookup::Get(term, needed),
      .confirmCallback = cancelCallback};
  if (isStoreOn) {
    data.confirmText = TermLookup::Get(hasOwnPopup ? "Store/DIAMONDS_STORE" : "Store/GET_MORE_CURRENCY");
    // The callback is copied because the popup outlives this call. It runs before the navigation,
    // so whoever began the purchase has heard of its end when the store opens, and it may be
    // empty.
    data.confirmCallback = [confirmCallback] {
      if (confirmCallback) confirmCallback();
      Forget(CurrencyStoreHelper::Navigate(CurrencyStoreHelper::GEMS_SUBTYPE, false));
    };
  }
  // Only the general popup with the store off goes without a cancel button, since its one button
  // already calls cancelCallback.
  if (isStoreOn || hasOwnPopup) {
    data.cancelText = TermLookup::Get("Common/Cancel");
    data.cancelCallback = cancelCallback;
  }
  const Ref<PopupPanel> popup =
      hasOwnPopup ? Open<PopupPanel>(notEnoughGemsPopup, std::move(data)) : Instantiate(std::move(data));
  // The special popup comes with a confirm button of its own. With the store off there is nowhere
  // for it to lead, so it is removed and cancel remains.
  if (hasOwnPopup && !isStoreOn) popup->DestroyConfirmButtonOBJ();
}
}  // namespace Corvid
