// LocalPurchaseService: the purchase service without money. A popup asks how a purchase is to end; its prices
// are the sandbox's, and only the sandbox takes its receipts.
//
// The setting LocalPurchasing of the section Store makes it "Unavailable" or "Silent" from the start.
#pragma once
#include "app/services/purchase/IPurchaseService.h"

namespace Corvid {
class LocalPurchaseService final : public IPurchaseService,
                                   public std::enable_shared_from_this<LocalPurchaseService> {
 public:
  // How late a late answer comes, which is longer than the app waits, and how long the service stays
  // unavailable after a purchase that ended so.
  static constexpr double LATE_SECONDS = 75, UNAVAILABLE_SECONDS = 20;

  Task<StartResult> Initialize(std::vector<std::string> codes) override;
  Task<StartResult> FetchProducts() override;
  std::optional<PlatformProduct> FindProduct(const std::string& code) const override;
  void InitiatePurchase(const PlatformOrder& order) override { Forget(AskHowItEnds(order)); }
  void ConfirmPendingPurchase(const PlatformOrder& order) override;

 private:
  Task<> AskHowItEnds(PlatformOrder order);
  Task<> AskForMishap(PlatformOrder order);
  Task<> Charge(PlatformOrder order, double secondsUntilTold);
  void Fail(const PlatformOrder& order, PlatformPurchaseFailure reason);
  Task<> TellOfUnconfirmed();

  std::vector<std::string> knownCodes;
  std::vector<PlatformProduct> products;
  double availableFrom = 0;  // in real time
};
}  // namespace Corvid
