// PendingPurchases: sees to it that what was paid for arrives, once.
//
// A purchase is written down among the secrets before the platform is asked, and again with its receipt. That
// is posted, in the buyer's profile alone, until the server grants or refuses it, after a restart too. Only
// then is the platform told that it has been delivered.
#pragma once
#include "app/services/purchase/IPurchaseService.h"
#include "app/store/Purchase.h"
#include "app/store/payments/StoreReceipt.h"
#include "engine/base/Singleton.h"

namespace Corvid {
struct PendingPurchase {
  std::string ProfileId;
  PlatformOrder Order;
  PurchaseRequest Request;
  PlatformProduct Product;  // as it was offered: the platform may not be ready when the grant is reported
  double BegunAt = 0;       // in Unix seconds
  std::optional<StoreReceipt> Receipt;  // none: the purchase wasn't paid, for all that is known
  bool IsSettled = false;               // the server has spoken, and only the platform is still to be told
  bool IsPosting = false;               // isn't stored
};

class PendingPurchases final : public Singleton<PendingPurchases> {
 public:
  // Raised when the server has granted or refused a purchase whose buyer had stopped waiting.
  Engine::Event<const PurchaseRequest&, const PurchaseResult&> SettledLate;

  PendingPurchases();

  // Answers as far as the platform and the server do now.
  // A purchase that has timed out or is unanswered goes on by itself.
  Task<PurchaseResult> Buy(PurchaseRequest request, std::string iapCode, double timeout);
  // Goes on posting the receipts of the signed-in user.
  void Resume();

 private:
  using Entry = std::shared_ptr<PendingPurchase>;

  Task<PurchaseResult> Post(Entry purchase);
  Task<> KeepPosting();
  void TakeReceipt(PendingPurchase& purchase, const StoreReceipt& receipt);
  void OnLateReceipt(const PlatformOrder& order, const StoreReceipt& receipt);
  void Settle(const Entry& purchase);
  void Remove(const Entry& purchase);
  void Save() const;

  std::vector<Entry> purchases;  // the oldest first
  Task<> posting;
};
}  // namespace Corvid
