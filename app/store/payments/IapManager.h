// IapManager: the one way to the platform's purchase service: makes it ready, knows its prices, and asks it
// for a payment. Nobody waits long for a service that is silent. What was paid for is PendingPurchases'
// business.
#pragma once
#include "app/core/config/GameConfig.h"
#include "app/core/startup/IStartupSystemAsync.h"
#include "app/services/purchase/IPurchaseService.h"
#include "app/store/Purchase.h"
#include "app/store/payments/StoreReceipt.h"

namespace Engine {
struct LogEntry;
}

namespace Corvid {
// What a payment has led to: a receipt, or why there is none.
struct Payment {
  std::optional<StoreReceipt> Receipt;
  PurchaseFailReason Reason = PurchaseFailReason::None;
};

class IapManager final : public StartupSingleton<IapManager>, public IStartupSystemAsync {
 public:
  enum class InitializationFailureReason { Unknown, PurchasingUnavailable, NoIapCodes };

  // Raised when purchasing has become ready, or has stopped being so.
  static inline Engine::Event<> PricesChanged;
  // Raised for a receipt that nobody awaits, after a time-out or from an earlier run.
  Engine::Event<const PlatformOrder&, const StoreReceipt&> LateReceipt;

  IapManager();
  // Begins the initialization, and doesn't wait for it.
  Task<bool> StartupAsync() override;

  bool IsInitialized() const { return HasStarted() && !refreshProducts; }
  // Why the last initialization failed. None if it succeeded.
  std::optional<InitializationFailureReason> GetFailureReason() const { return failureReason; }
  // False too when the platform hasn't answered in time. Its later answer counts all the same.
  Task<bool> InitializePurchasingAsync();
  void ResetInitialization(InitializationFailureReason reason);

  // None while purchasing isn't ready, and so no price.
  std::optional<PlatformProduct> GetProduct(const std::string& code) const;
  std::string DisplayPriceString(const std::string& code) const {
    return GetProduct(code).value_or(PlatformProduct()).PriceText;
  }

  // Payments are made one at a time. With a time-out above 0 this gives up after that many seconds.
  Task<Payment> InitiatePurchase(PlatformOrder order, double timeout);
  // Tells the platform that the order has been delivered. False when that can't be told now.
  bool CompletePurchase(const PlatformOrder& order);

  static PurchaseFailReason ConvertFailReason(PlatformPurchaseFailure reason);

 private:
  struct Attempt {
    PlatformOrder Order;
    Completion<Payment> Answer{nullptr};
  };

  // False in another edition than the one that was started for, as each edition has codes of its own.
  bool HasStarted() const { return startedFor == GameConfig::GetApp(); }
  Task<> Initialize();
  Task<bool> ReinitializeAsync();
  Task<> RefreshProducts();
  void OnInitialized();
  void OnInitializeFailed(PlatformStartFailure reason);

  PurchaseFailReason CheckPurchase(const std::string& code) const;
  Task<> FailAfter(double seconds, PurchaseFailReason reason, std::shared_ptr<Attempt> attempt);
  void EndAttempt(Payment payment);
  bool IsAwaited(const PlatformOrder& order) const {
    return currentPurchase && currentPurchase->Order == order;
  }
  void ProcessPurchase(const PlatformOrder& order, const std::string& receiptText);
  void OnPurchaseFailed(const PlatformOrder& order, PlatformPurchaseFailure reason);
  void ProcessMessage(LogEntry entry);

  std::shared_ptr<IPurchaseService> platform;
  Task<> initialization;
  std::optional<GameConfig::AppName> startedFor;
  bool refreshProducts = false;
  int pendingRefreshedProductsRequestCount = 0;
  std::optional<InitializationFailureReason> failureReason;
  std::shared_ptr<Attempt> currentPurchase;
};
}  // namespace Corvid
