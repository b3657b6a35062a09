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
  // Longer than the app waits; and how long it stays unavailable after a purchase that ended so.
  static constexpr double LATE_SECONDS = 75, UNAVAILABLE_SECONDS = 20;

  Task<StartResult> Initialize(std::vector<std::string> codes) override;
  Task<StartResult> FetchProducts() override;
  std::optional<PlatformProduct> FindProduct(const std::string& code) const override;
  void InitiatePurchase(const std::string& code) override { Forget(AskHowItEnds(code)); }
  void ConfirmPendingPurchase(const std::string& code) override;

 private:
  Task<> AskHowItEnds(std::string code);
  Task<> AskForMishap(std::string code);
  Task<> Charge(std::string code, double secondsUntilTold);
  void Fail(const std::string& code, PlatformPurchaseFailure reason);
  Task<> TellOfUnconfirmed();

  std::vector<std::string> knownCodes;
  std::vector<PlatformProduct> products;
  double availableFrom = 0;  // in real time
};
}  // namespace Corvid
