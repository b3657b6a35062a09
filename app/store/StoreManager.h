// StoreManager: a purchase from the tap on its price to the end of its celebration, and the store as the rest
// of the app asks for it. A purchase goes to its end whatever becomes of the screen that sells.
//
//   Forget(StoreManager::Instance()->InitiatePurchaseSequence(item, "store", false, {{this,
//   &Self::OnBought}}));
#pragma once
#include "app/core/startup/IStartupSystemAsync.h"
#include "app/store/Purchase.h"
#include "app/store/Store.h"
#include "engine/base/Singleton.h"

namespace Corvid {
class PopupPanel;

// What a seller hears of a purchase. Each is called once at most.
struct PurchaseCallbacks {
  // Called after the celebration, or after the user has read of the failure. `returned` is false when the
  // user has left the celebration for another screen. The count is -1 after a failure.
  Handler<void(bool success, bool returned, int purchaseCount)> redemptionCompleteCb;
  // Called as soon as the outcome is known.
  Handler<void(bool success, std::optional<PurchaseFailReason>)> purchaseCompleteCb;
  // Called when the purchase couldn't begin: purchasing isn't ready, or the user has too little.
  Handler<void()> purchaseCancelledCb;
};

class StoreManager final : public StartupSingleton<StoreManager>, public IStartupSystemAsync {
 public:
  using Item = std::shared_ptr<StoreItem>;

  struct PurchaseContext {
    Item PurchasedStoreItem;
    PurchaseCallbacks Callbacks;
    std::string ProfileId;  // the buyer's
  };

  Task<bool> StartupAsync() override;

  // ---- Money

  // Always true for an item that isn't sold for money.
  static bool IsPurchasingInitializedFor(const Item& item);
  // Tells the user why purchasing isn't ready.
  static std::string GetIapNotInitializedPopupMessage();
  // Tries once to get the prices of the first item that lacks its own. The user sees nothing but the prices.
  static void PreparePrices(const std::vector<Product>& products);
  Task<bool> TryInitializePurchasingAsync(Item item, bool showFullScreenLoadingScreen, bool showErrorPopup);
  // Tries until purchasing is ready, or the user gives up.
  Task<bool> InitializePurchasingWithRetryPopupAsync(Item item, bool showFullScreenLoadingScreen,
                                                     bool silentTryFirst);

  // ---- Purchases

  Task<> InitiatePurchaseSequence(Item item, std::string source, bool isDynamicStore,
                                  PurchaseCallbacks callbacks);
  // These steps of a purchase also serve the campaigns, which send their purchases themselves.
  //
  // Fetches the user's balances if those that are known may be too high, as after a purchase whose answer was
  // lost. False when they don't come, of which the user is told: nothing is to be sold then.
  static Task<bool> EnsurePurse();
  // True when the user has the coins and gems. If not, a popup tells what is missing.
  static bool PreverifyPurchase(const Item& item, const Handler<void()>& cancelledCb = {});
  static Task<bool> AskToBuy(Item item);
  void OnPurchaseComplete(const PurchaseResult& result, const PurchaseContext& context);

  // ---- Products

  // Products that aren't on sale are left out. None when the store doesn't answer.
  Task<std::optional<ProductListData>> FetchProductInfo(std::vector<std::string> productIds);
  Task<std::optional<ProductListData>> FetchProductInfoWithPackData(std::vector<std::string> productIds);
  Task<std::optional<ProductListData>> FetchProductInfoWithPackDataAndCounts(
      std::vector<std::string> productIds);
  Task<std::optional<ProductListData>> FetchProductImages(std::vector<std::string> productIds,
                                                          std::stop_token token);
  // Leads to the products in which these cards can be found, or tells the user that there are none.
  Task<> OpenDynamicStore(std::string collectibleType, std::vector<std::string> collectibleIds);

 private:
  Task<bool> TryAsync(Item item, bool showFullScreenLoadingScreen, bool isRetry);
  static Task<bool> PreverifyRegistration(Item item);
  Task<> AttemptPurchase(Item item, std::string source, PurchaseCallbacks callbacks);
  Task<> HandleOnPurchaseCompleteAsync(PurchaseResponse response, PurchaseContext context);
  Task<> OnSettledLate(PurchaseRequest request, PurchaseResult result);

  Ref<PopupPanel> failureNotice;  // until the user has answered it
};
}  // namespace Corvid
