/*
 * Leads a purchase through its checks, the user's consent, the request and the outcome, and
 * answers the app's questions about products and prices. InitiatePurchaseSequence runs the checks
 * in order and hands over to AttemptPurchase. Direct results and those settled late both end in
 * OnPurchaseComplete, which either starts the celebration or words the failure. As the user may
 * switch profiles during a wait, the buyer's id is noted beforehand and compared afterwards. The
 * notice of a failure is kept so that a late result can wait until it is gone.
 */
#include "app/store/StoreManager.h"

#include "app/account/LoginNavigationHandler.h"
#include "app/core/events/GlobalEventDispatcher.h"
#include "app/core/log/AppLog.h"
#include "app/core/text/TermLookup.h"
#include "app/net/NetworkUtility.h"
#include "app/profile/ProfileManager.h"
#include "app/rewards/RedemptionAcquisitionHelper.h"
#include "app/routes/LayoutDefinitions.h"
#include "app/services/AnalyticsManager.h"
#include "app/store/CurrencyType.h"
#include "app/store/ProductDetailInitializationData.h"
#include "app/store/StoreInitializationData.h"
#include "app/store/StoreService.h"
#include "app/store/payments/IapManager.h"
#include "app/store/payments/PendingPurchases.h"
#include "app/ui/loading/LoadingLease.h"
#include "app/ui/navigation/Navigator.h"
#include "app/ui/popups/Ask.h"
#include "app/ui/popups/PopupManager.h"
#include "app/ui/popups/PopupPanel.h"
#include "app/ui/popups/errors/ReportFailure.h"
#include "app/ui/popups/errors/ServerErrors.h"
#include "engine/base/Time.h"
#include "engine/draw/text/Markup.h"

namespace Corvid {
Task<bool> StoreManager::StartupAsync() {
  // Without this subscription, a result that arrives after its purchase was given up would not
  // reach OnSettledLate.
  Listen(PendingPurchases::Instance()->SettledLate, &StoreManager::OnSettledLate);
  co_return true;
}

// ---- Money

bool StoreManager::IsPurchasingInitializedFor(const Item& item) {
  // An item sold for money is ready once it has a price text, so readiness is judged item by item.
  // A null item passes, which means that callers have to check for null themselves.
  return !item || !item->IsIap() || !item->Data.CurrencyCost.GetPrice().empty();
}

std::string StoreManager::GetIapNotInitializedPopupMessage() {
  const std::string failed = TermLookup::Get("Store/FAILED_TO_INIT_PURCHASING_MSG");
  // The connection is checked first, so an offline user reads about that even when the payment
  // service has also reported itself unavailable.
  if (!NetworkUtility::IsInternetReachable()) return failed + " " + TermLookup::Get("Common/Cannot Connect");
  const bool isUnavailable = IapManager::Instance()->GetFailureReason() ==
                             IapManager::InitializationFailureReason::PurchasingUnavailable;
  return isUnavailable ? TermLookup::Get("Store/GOOGLE_PLAY_PURCHASING_UNAVAILABLE_MSG") : failed;
}

// The return leaves both loops, so one attempt is started however many prices are missing. The
// initialization isn't given the item, which serves only to judge whether it worked.
void StoreManager::PreparePrices(const std::vector<Product>& products) {
  for (const Product& product : products)
    for (const Item& item : product.StoreItems)
      if (!IsPurchasingInitializedFor(item))
        return Forget(Instance()->TryInitializePurchasingAsync(item, false, false));
}

// With showErrorPopup the task lasts until the user has answered the popup. The answer changes
// nothing: the result is still false, and no further try follows.
Task<bool> StoreManager::TryInitializePurchasingAsync(Item item, bool showFullScreenLoadingScreen,
                                                      bool showErrorPopup) {
  if (co_await TryAsync(item, showFullScreenLoadingScreen, false)) co_return true;
  if (showErrorPopup) co_await Ask(PopupData{.message = GetIapNotInitializedPopupMessage()});
  co_return false;
}

Task<bool> StoreManager::InitializePurchasingWithRetryPopupAsync(Item item, bool showFullScreenLoadingScreen,
                                                                 bool silentTryFirst) {
  // The result can be dropped because the loop below tests the item itself. Without this silent
  // try, an item that isn't ready leads straight to the popup.
  if (silentTryFirst) co_await TryAsync(item, showFullScreenLoadingScreen, false);
  while (!IsPurchasingInitializedFor(item)) {
    const PopupAnswer answer =
        co_await Ask(PopupData{.message = GetIapNotInitializedPopupMessage(),
                               .confirmText = TermLookup::Get("Settings/REFRESH_BUTTON"),
                               .cancelText = TermLookup::Get("Common/CLOSE")});
    if (answer != PopupAnswer::Confirmed) co_return false;
    co_await TryAsync(item, showFullScreenLoadingScreen, true);
  }
  co_return true;
}

Task<bool> StoreManager::TryAsync(Item item, bool showFullScreenLoadingScreen, bool isRetry) {
  static constexpr double SHORTEST_RETRY = 0.3;  // seconds: the user is to see that it was tried

  if (IsPurchasingInitializedFor(item)) co_return true;
  std::optional<LoadingLease> loading;
  if (showFullScreenLoadingScreen) loading.emplace();
  // The clock starts before the attempt, so the time it takes counts. If a retry fails after 0.1
  // seconds, 0.2 remain to be waited; without that, the loading screen would only flicker before
  // the same popup returned.
  const double seenAt = RealTime() + SHORTEST_RETRY;
  co_await IapManager::Instance()->InitializePurchasingAsync();
  // Only a failed retry behind a loading screen is drawn out. A success goes on at once, and the
  // lease lasts through the delay because it is released when the coroutine ends.
  if (loading && isRetry && !IsPurchasingInitializedFor(item))
    co_await Delay(seenAt - RealTime(), Clock::Real);
  co_return IsPurchasingInitializedFor(item);
}

// ---- Before a purchase

Task<bool> StoreManager::AskToBuy(Item item) {
  // The item must not be null here. Gems decide the wording: a cost of 5 gems is shown in gems,
  // while 0 gems and 200 coins are shown in coins.
  const CurrencyCostData& cost = item->Data.CurrencyCost;
  const std::string price = cost.Gems > 0 ? TermLookup::Get("Contests/COST_GEMS", cost.Gems)
                                          : TermLookup::Get("Contests/COST_COINS", cost.Coins);
  const PopupAnswer answer = co_await Ask(PopupData{
      .title = TermLookup::Get("Store/PURCHASE_CONFIRMATION_TITLE"),
      .message = TermLookup::Get("Store/PURCHASE_CONFIRMATION_MESSAGE", EscapeMarkup(item->GetName()), price),
      .cancelText = TermLookup::Get("Common/Cancel")});
  co_return answer == PopupAnswer::Confirmed;
}

Task<> StoreManager::InitiatePurchaseSequence(Item item, std::string source, bool isDynamicStore,
                                              PurchaseCallbacks callbacks) {
  if (!item) {
    AppLog::LogError("Trying to purchase a null store item!");
    co_return callbacks.purchaseCancelledCb();
  }
  if (!IsPurchasingInitializedFor(item)) {
    // The retry runs on its own and this purchase ends here. Once the price has come, the user has
    // to tap again, and so decides with the price in view.
    Forget(InitializePurchasingWithRetryPopupAsync(item, true, false));
    co_return callbacks.purchaseCancelledCb();
  }

  // The lambda refers to the coroutine's parameters, which live in its frame and so last through
  // the waits below.
  const auto track = [&](const char* name) {
    AnalyticsManager::TrackStoreEvent(name, item->CategoryId, item->ProductId, isDynamicStore, item->GetId());
  };
  track(AnalyticsConstants::STORE_PURCHASE_CLICKED);
  // Read before the first wait, so that a switch of profiles during any of the popups shows up in
  // the comparison below.
  const std::string buyer = ProfileManager::GetCurrentId();
  if (!co_await PreverifyRegistration(item)) co_return;

  if (item->RequiresPurchaseConfirmation()) {
    // The balances are brought up to date before they are compared with the cost.
    // PreverifyPurchase gets no callback, because this line calls purchaseCancelledCb itself and a
    // seller is to hear it once at most.
    if (!co_await EnsurePurse() || !PreverifyPurchase(item)) co_return callbacks.purchaseCancelledCb();
    // A user who says no is only tracked; none of the callbacks is called.
    if (!co_await AskToBuy(item)) co_return track(AnalyticsConstants::STORE_PURCHASE_CANCELLED);
    track(AnalyticsConstants::STORE_PURCHASE_CONFIRMED);
  }
  // The checks above were made for the earlier profile, and going on would charge the new one.
  if (buyer != ProfileManager::GetCurrentId()) co_return;
  co_await AttemptPurchase(item, std::move(source), std::move(callbacks));
}

Task<bool> StoreManager::PreverifyRegistration(Item item) {
  // Items for coins or gems pass without a wait, as the || never reaches the login check for them.
  co_return !item->IsIap() || co_await LoginNavigationHandler::CheckForIapWarningPopup();
}

Task<bool> StoreManager::EnsurePurse() {
  const Ref<ProfileManager> profiles = ProfileManager::Instance();
  if (profiles->IsCurrentUpToDate()) co_return true;
  LoadingLease loading;
  if (co_await profiles->RefreshCurrentProfile(true, false, false)) co_return true;
  // Released before the popup opens, so that the loading screen doesn't stay up along with the
  // error.
  loading.Release();
  PopupManager::Instance()->DisplayServerErrorPopup();
  co_return false;
}

bool StoreManager::PreverifyPurchase(const Item& item, const Handler<void()>& cancelledCb) {
  if (!item) return false;
  const std::shared_ptr<ProfileModel> user = ProfileManager::GetCurrent();
  // A positive number is what is missing: a cost of 50 with 30 in the purse gives 20. A cost of 0
  // can't give a shortage unless the balance is negative.
  const int gems = item->Data.CurrencyCost.Gems - user->GetGems(),
            coins = item->Data.CurrencyCost.Coins - user->GetCoins();
  if (gems <= 0 && coins <= 0) return true;
  // Gems go first: a user who lacks 20 gems and 100 coins is told of the 20 gems. Both answers get
  // cancelledCb, since this purchase doesn't go on even if the user leaves to get more.
  PopupManager::Instance()->InstantiateGetMoreCurrencyPopup(
      gems > 0 ? gems : coins, gems > 0 ? CurrencyType::Gems : CurrencyType::Coins,
      PopupManager::CurrencyExpenseType::PURCHASE, cancelledCb, cancelledCb);
  return false;
}

Task<> StoreManager::AttemptPurchase(Item item, std::string source, PurchaseCallbacks callbacks) {
  // The context keeps its own share of the item and the buyer's id from before the request, so the
  // outcome can be matched to the profile that paid.
  const PurchaseContext context{item, std::move(callbacks), ProfileManager::GetCurrentId()};
  // The largest float as the timeout keeps the lease from running out while the user is still busy
  // with a payment.
  LoadingLease loading({.Timeout = std::numeric_limits<float>::max()});
  const PurchaseResult result = co_await StoreService::Instance()->Purchase(item, std::move(source));
  // The loading screen has to go first, because the next call opens a popup or starts the
  // celebration.
  loading.Release();
  OnPurchaseComplete(result, context);
}

// ---- After it

static PopupData WordPurchaseFailure(const PurchaseResult& result, const StoreManager::Item& item) {
  using enum PurchaseFailReason;
  const auto words = [](const char* title, const char* message) {
    return PopupData{.title = TermLookup::Get(title), .message = TermLookup::Get(message)};
  };
  // These three cases come before the switch because Reason may be None in them. None would fall
  // to the default there, and the user would read that the item is gone although the request had
  // never left the device.
  if (result.IsUnsent) return WordsFor(ServerErrorType::NO_INTERNET);
  // The outcome is unknown here, so the words differ from those of a refusal, and differ again
  // when money may have been paid.
  if (result.IsUnanswered)
    return words("Store/PURCHASE_UNANSWERED_TITLE",
                 item->IsIap() ? "Store/PAID_UNANSWERED_MESSAGE" : "Store/PURCHASE_UNANSWERED_MESSAGE");
  // The user has paid but got nothing, so the message names the support address and the order to
  // quote. The order is escaped to keep its characters from being read as markup.
  if (!result.PaidOrder.empty())
    return {.title = TermLookup::Get("Store/PURCHASE_FAILED_TITLE"),
            .message = TermLookup::Get("Store/ITEM_NO_LONGER_AVAILABLE") + " " +
                       TermLookup::Get("Store/PAID_REFUSED_MESSAGE", TermLookup::Get("Common/SUPPORT_EMAIL"),
                                       EscapeMarkup(result.PaidOrder))};

  switch (result.Reason) {
    case Billing_PurchasingUnavailable: {
      PopupData data = words("Store/PURCHASE_UNAVAILABLE_TITLE", "Store/PURCHASE_UNAVAILABLE_MESSAGE");
      // If the item still has no price, the message gives the reason why purchasing isn't ready;
      // the title stays.
      if (!StoreManager::IsPurchasingInitializedFor(item))
        data.message = StoreManager::GetIapNotInitializedPopupMessage();
      return data;
    }
    case Billing_ExistingPurchasePending:
    case Billing_TimedOut:
    case Billing_Unknown:
      return words("Store/PURCHASE_FAILED_TITLE", "Store/PURCHASE_FAILED_MESSAGE");
    case Billing_UserCancelled:
      return words("Store/PURCHASE_CANCELED_TITLE", "Store/PURCHASE_CANCELED_MESSAGE");
    case Billing_PaymentDeclined:
      return words("Store/PURCHASE_DECLINED_TITLE", "Store/PURCHASE_DECLINED_MESSAGE");
    // None also ends here: a request that was sent and answered, but refused without a billing
    // reason.
    default:
      return words("Store/PURCHASE_FAILED_TITLE", "Store/ITEM_NO_LONGER_AVAILABLE");
  }
}

void StoreManager::OnPurchaseComplete(const PurchaseResult& result, const PurchaseContext& context) {
  // After a switch of profiles the result is dropped whole: no balances are changed and no
  // callback is called.
  if (context.ProfileId != ProfileManager::GetCurrentId()) return;
  if (result.Response) {
    // The celebration takes its own copies of response and context, because it outlives the
    // references held here. The seller hears of the success without waiting for it.
    Forget(HandleOnPurchaseCompleteAsync(*result.Response, context));
    return context.Callbacks.purchaseCompleteCb(true, std::nullopt);
  }

  // The user may have been charged, or have less than the purse shows.
  if (!context.PurchasedStoreItem->IsIap())
    Forget(ProfileManager::Instance()->RefreshCurrentProfile(true, false, false));
  // Without a billing reason, a failure of a request that did go out suggests that the offers on
  // screen no longer hold. An unsent request says nothing about them.
  if (result.Reason == PurchaseFailReason::None && !result.IsUnsent)
    GlobalEventDispatcher::Dispatch(OffersOutdatedEvent());
  PopupData failure = WordPurchaseFailure(result, context.PurchasedStoreItem);
  // The popup outlives this call, so the lambda copies the one callback it needs rather than refer
  // to the context.
  failure.confirmCallback = [tell = context.Callbacks.redemptionCompleteCb] { tell(false, true, -1); };
  failureNotice = PopupManager::Instance()->Instantiate(std::move(failure));
  context.Callbacks.purchaseCompleteCb(false, result.Reason);
}

// The balances count at once, but the purse shows them only after the celebration.
Task<> StoreManager::HandleOnPurchaseCompleteAsync(PurchaseResponse response, PurchaseContext context) {
  const std::optional<ProfileData> profile =
      response.RedemptionData ? response.RedemptionData->UserProfile : std::nullopt;
  // Taken before the celebration, so that the second update can tell when this profile came, not
  // when it is finally shown.
  const double cameAt = RealTime();
  ProfileManager::Instance()->UpdateCurrentUserProfile(profile, false, true);
  // Sent before the celebration is awaited, so listeners learn the new count however long the user
  // stays there.
  GlobalEventDispatcher::Dispatch(ProductPurchasedEvent(context.PurchasedStoreItem, response.PurchaseCount));

  const bool returned = co_await RedemptionAcquisitionHelper::AcquireAsync(response.RedemptionData);
  ProfileManager::Instance()->UpdateCurrentUserProfile(profile, true, true, cameAt);
  context.Callbacks.redemptionCompleteCb(true, returned, response.PurchaseCount);
}

// A screen that sold what is settled late was told of a failure long ago, and hears only the event. The user
// may still be reading of that failure.
Task<> StoreManager::OnSettledLate(PurchaseRequest request, PurchaseResult result) {
  // Noted before the wait: if the profile changes while the notice is open, OnPurchaseComplete
  // drops the result.
  const std::string buyer = ProfileManager::GetCurrentId();
  // Nothing in this class resets failureNotice; the wait relies on the Ref turning false when the
  // popup is gone.
  co_await Until([this] { return !failureNotice; });
  const auto item = std::make_shared<StoreItem>(StoreItemData{.Id = request.StoreItemId}, request.CategoryId,
                                                request.ProductId);
  OnPurchaseComplete(result, {item, {}, buyer});
}

// ---- Products

Task<std::optional<ProductListData>> StoreManager::FetchProductInfo(std::vector<std::string> productIds) {
  return StoreService::Instance()->FetchProductInfo(FindProductRequest(productIds));
}

Task<std::optional<ProductListData>> StoreManager::FetchProductInfoWithPackData(
    std::vector<std::string> productIds) {
  return StoreService::Instance()->FetchProductInfoWithPackData(FindProductWithPacksRequest(productIds));
}

Task<std::optional<ProductListData>> StoreManager::FetchProductInfoWithPackDataAndCounts(
    std::vector<std::string> productIds) {
  return StoreService::Instance()->FetchProductInfoWithPackAndCountData(
      FindProductWithPacksRequest(productIds));
}

Task<std::optional<ProductListData>> StoreManager::FetchProductImages(std::vector<std::string> productIds,
                                                                      std::stop_token token) {
  FindProductRequest request(productIds);
  // This selection is all that sets the request apart from the one in FetchProductInfo; both use
  // the same call.
  request.AddImageSelect();
  return StoreService::Instance()->FetchProductInfo(std::move(request), std::move(token));
}

static void ShowNoDynamicProducts() {
  PopupManager::Instance()->Instantiate(
      {.title = TermLookup::Get("Store/NO_DYNAMIC_PRODUCTS_TITLE"),
       .message = TermLookup::Get("Store/NO_DYNAMIC_PRODUCTS_MESSAGE", "<sprite=swap>"),
       .confirmText = TermLookup::Get("Common/Ok")});
}

Task<> StoreManager::OpenDynamicStore(std::string collectibleType, std::vector<std::string> collectibleIds) {
  LoadingLease loading;
  const auto reply = co_await StoreService::Instance()->FetchDynamicStore(collectibleType, collectibleIds);
  loading.Release();
  if (!reply) co_return ReportFailure(reply);
  const std::shared_ptr<const DynamicStore> store = *reply.Data;
  if (store->Products.empty()) co_return ShowNoDynamicProducts();
  // With a single product the list is skipped and its details open at once. Two or more go to the
  // store screen, which shares the fetched store instead of copying it.
  Navigator::Open(store->Products.size() == 1
                      ? LayoutDefinitions::GetProductDetailScreen(
                            ProductDetailInitializationData{store->Products.front(), true, collectibleIds})
                      : LayoutDefinitions::GetDynamicStoreScreen(
                            StoreInitializationData{store, collectibleType, collectibleIds}));
}
}  // namespace Corvid
