/*
 * Turns the platform's purchase events into one awaitable payment at a time, and keeps track of
 * whether purchasing is ready. The first start takes the codes from the server to the platform;
 * once that has worked, a lost readiness is regained by fetching the products again.
 * InitiatePurchase sets currentPurchase, and whichever comes first of receipt, failure and
 * time-out ends it through EndAttempt. A receipt that no attempt awaits is raised as LateReceipt
 * instead.
 */
#include "app/store/payments/IapManager.h"

#include "app/core/config/ConfigManager.h"
#include "app/core/log/AppLog.h"
#include "app/store/StoreService.h"
#include "app/store/payments/PendingPurchases.h"
#include "engine/base/Latest.h"
#include "engine/base/Logged.h"
#include "engine/base/text/Format.h"
#include "engine/base/text/Text.h"

namespace Corvid {
// How long a user is kept waiting for the platform.
static constexpr double INITIALIZATION_SECONDS = 5, REFRESH_SECONDS = 0.5;

// Limits the waiting, not the work: after the time is up the caller goes on, and the work may
// still finish and take effect.
static Task<> AwaitAtMost(double seconds, AnyTask work) {
  Latest timer;
  co_await FirstOf({work, Delay(seconds, Clock::Real, timer.Begin().Token())});
}

IapManager::IapManager() : platform(PurchaseServices::Instance()->Service) {
  Listen(platform->Purchased, &IapManager::ProcessPurchase);
  Listen(platform->PurchaseFailed, &IapManager::OnPurchaseFailed);
  Listen(Logged(), &IapManager::ProcessMessage);
}

Task<bool> IapManager::StartupAsync() {
  // PendingPurchases listens for LateReceipt, so it is called on before the platform starts and
  // can hand over receipts of an earlier run.
  PendingPurchases::Instance()->Resume();
  Forget(InitializePurchasingAsync());
  co_return true;
}

// ---- Getting ready

Task<bool> IapManager::InitializePurchasingAsync() {
  if (IsInitialized()) co_return true;
  // Started for this edition but marked for a refresh: the platform knows the codes already, so
  // fetching the products is enough.
  if (HasStarted()) co_return co_await ReinitializeAsync();
  // Callers that come while an initialization is running share it, each waiting for at most 5
  // seconds.
  if (initialization.IsDone()) initialization = Initialize();
  co_await AwaitAtMost(INITIALIZATION_SECONDS, initialization);
  co_return IsInitialized();
}

Task<> IapManager::Initialize() {
  // Taken before the waits below, because startedFor must name the edition that was current when
  // the codes were asked for.
  const GameConfig::AppName edition = GameConfig::GetApp();
  const auto listed = co_await StoreService::Instance()->FetchIapCodes();
  if (!listed) {
    // startedFor stays unset, so the next call of InitializePurchasingAsync begins from the codes
    // again.
    failureReason = InitializationFailureReason::NoIapCodes;
    co_return;
  }
  std::vector<std::string> codes;
  for (const InAppPurchaseData& entry : *listed) codes.push_back(entry.Code);
  const IPurchaseService::StartResult failure = co_await platform->Initialize(std::move(codes));
  if (failure) co_return OnInitializeFailed(*failure);
  // Must come before OnInitialized, whose listeners may ask for prices: IsInitialized depends on
  // it.
  startedFor = edition;
  OnInitialized();
}

Task<bool> IapManager::ReinitializeAsync() {
  const int limit = ConfigManager::Get(ConfigSection::Config, "PendingRefreshedProductsRequestLimit", 10);
  // A caller waits only half a second, so requests to a silent platform can pile up. At the limit,
  // 10 by default, no more are sent and the current state is returned at once.
  if (pendingRefreshedProductsRequestCount < limit) co_await AwaitAtMost(REFRESH_SECONDS, RefreshProducts());
  co_return IsInitialized();
}

Task<> IapManager::RefreshProducts() {
  ++pendingRefreshedProductsRequestCount;
  const IPurchaseService::StartResult failure = co_await platform->FetchProducts();
  // A failure takes back its own request, a success clears the count. With three under way, a
  // success sets it to 0, and a failure after that would give -1 but for the lower bound.
  pendingRefreshedProductsRequestCount = failure ? std::max(0, pendingRefreshedProductsRequestCount - 1) : 0;
  if (!failure) co_return OnInitialized();
  // Another refresh may have succeeded in the meantime. This failure then leaves purchasing ready
  // and is only a warning.
  if (!IsInitialized()) co_return OnInitializeFailed(*failure);
  AppLog::LogWarning(Format("Reinitialization failed! error={0}", EnumName(*failure)));
}

void IapManager::OnInitialized() {
  refreshProducts = false;
  failureReason.reset();
  PricesChanged.Raise();
}

void IapManager::OnInitializeFailed(PlatformStartFailure reason) {
  AppLog::LogError(Format("Initialization failed! error={0}", EnumName(reason)));
  failureReason = reason == PlatformStartFailure::PurchasingUnavailable
                      ? InitializationFailureReason::PurchasingUnavailable
                      : InitializationFailureReason::Unknown;
}

// startedFor is left as it is, so the next InitializePurchasingAsync only refreshes the products.
// Until that succeeds IsInitialized is false, and purchases are refused.
void IapManager::ResetInitialization(InitializationFailureReason reason) {
  refreshProducts = true;
  failureReason = reason;
  PricesChanged.Raise();
}

std::optional<PlatformProduct> IapManager::GetProduct(const std::string& code) const {
  if (code.empty() || !IsInitialized()) return std::nullopt;
  std::optional<PlatformProduct> product = platform->FindProduct(code);
  if (!product) AppLog::LogWarning("Could not find product with ID " + code + "!");
  return product;
}

// ---- Paying

Task<Payment> IapManager::InitiatePurchase(PlatformOrder order, double timeout) {
  if (const PurchaseFailReason reason = CheckPurchase(order.Code); reason != PurchaseFailReason::None)
    co_return Payment{.Reason = reason};

  // Set before the platform is asked, as its answer may come during the call. The local pointer
  // keeps the attempt alive after EndAttempt has let go of it.
  const auto attempt = currentPurchase = std::make_shared<Attempt>(order);
  if (timeout > 0) Forget(FailAfter(timeout, PurchaseFailReason::Billing_TimedOut, attempt));
  try {
    platform->InitiatePurchase(order);
  } catch (const std::exception& error) {
    AppLog::LogError(Format("Caught purchase exception: {0}", error.what()));
    // Takes the same way as a failure that the platform reports, so the wait below ends. If the
    // attempt has been answered already, this does no more than log.
    OnPurchaseFailed(order, PlatformPurchaseFailure::Unknown);
  }
  co_return co_await attempt->Answer.Answer();
}

PurchaseFailReason IapManager::CheckPurchase(const std::string& code) const {
  using enum PurchaseFailReason;
  const auto refuse = [](const char* text, PurchaseFailReason reason) {
    AppLog::LogError(text);
    return reason;
  };
  // Asked before the product, because GetProduct has none while purchasing isn't ready, and the
  // reason would come out wrong.
  if (!IsInitialized()) return refuse("IapManager is not yet initialized!", Billing_PurchasingUnavailable);
  if (currentPurchase)
    return refuse("IapManager is already busy processing purchases!", Billing_ExistingPurchasePending);
  if (const std::optional<PlatformProduct> product = GetProduct(code); !product || !product->IsAvailable)
    return refuse("There is no product available for purchase!", Billing_ProductUnavailable);
  return None;
}

Task<> IapManager::FailAfter(double seconds, PurchaseFailReason reason, std::shared_ptr<Attempt> attempt) {
  co_await AwaitAtMost(seconds, attempt->Answer.Answer());
  // The attempt may be over and another one begun. Comparing the pointers keeps an old timer from
  // ending the new payment.
  if (currentPurchase == attempt) EndAttempt({.Reason = reason});
}

// Needs a current attempt, so callers check for one first. A time-out or missing billing also
// takes back the readiness, so that the products are fetched again before the next payment.
void IapManager::EndAttempt(Payment payment) {
  if (payment.Reason == PurchaseFailReason::Billing_TimedOut)
    ResetInitialization(InitializationFailureReason::Unknown);
  if (payment.Reason == PurchaseFailReason::Billing_PurchasingUnavailable)
    ResetInitialization(InitializationFailureReason::PurchasingUnavailable);
  // Cleared before the answer is given: whoever awaits it may begin the next purchase at once,
  // which CheckPurchase refuses while one is current.
  std::exchange(currentPurchase, nullptr)->Answer.Complete(std::move(payment));
}

void IapManager::ProcessPurchase(const PlatformOrder& order, const std::string& receiptText) {
  const std::optional<StoreReceipt> receipt = StoreReceipt::Read(receiptText);
  // An awaited order is answered even if its receipt can't be read, or its buyer would go on
  // waiting. Without an attempt, only a readable receipt is passed on.
  if (IsAwaited(order))
    EndAttempt({receipt, receipt ? PurchaseFailReason::None : PurchaseFailReason::Billing_Unknown});
  else if (receipt)
    LateReceipt.Raise(order, *receipt);
}

void IapManager::OnPurchaseFailed(const PlatformOrder& order, PlatformPurchaseFailure reason) {
  const PurchaseFailReason converted = ConvertFailReason(reason);
  const std::string text = Format("Purchase failed because of an error: {0}", EnumName(converted));
  // A user who changes their mind is no error, so that goes to the plain log.
  reason == PlatformPurchaseFailure::UserCancelled ? AppLog::Log(text) : AppLog::LogError(text);
  if (IsAwaited(order)) EndAttempt({.Reason = converted});
}

// On some devices this line is all that a platform without billing ever says.
void IapManager::ProcessMessage(LogEntry entry) {
  if (currentPurchase && entry.Level == LogLevel::Exception &&
      Contains(entry.Text, "Requested value 'BillingUnavailable' was not found"))
    Forget(FailAfter(1, PurchaseFailReason::Billing_PurchasingUnavailable, currentPurchase));
}

bool IapManager::CompletePurchase(const PlatformOrder& order) {
  // Asks for startedFor and not for IsInitialized, so an order can be confirmed while a refresh of
  // the products is still due.
  if (!startedFor || !platform->FindProduct(order.Code)) {
    AppLog::LogWarning("IapManager.CompletePurchase() NO PRODUCT FOUND ! iapCode=" + order.Code);
    return false;
  }
  platform->ConfirmPendingPurchase(order);
  return true;
}

PurchaseFailReason IapManager::ConvertFailReason(PlatformPurchaseFailure reason) {
  // Matches by name: UserCancelled is looked up as Billing_UserCancelled. A platform failure
  // without a namesake in PurchaseFailReason becomes Billing_Unknown.
  return ParseEnum<PurchaseFailReason>("Billing_" + std::string(EnumName(reason)))
      .value_or(PurchaseFailReason::Billing_Unknown);
}
}  // namespace Corvid
