/*
 * Takes a purchase from the platform's payment to the server's answer and back to the platform.
 * Buy stores an entry, asks the platform, stores the receipt and posts it; Settle marks the entry,
 * tells the platform and removes it. What Buy can't finish stays in the list: OnLateReceipt brings
 * a receipt that comes later, and KeepPosting posts open receipts until they are answered, then
 * raises SettledLate. Entries, receipts and settlements are saved before the next step, so that a
 * restart carries on from there.
 */
#include "app/store/payments/PendingPurchases.h"

#include <algorithm>

#include "app/account/AuthorizationManager.h"
#include "app/account/UserChanged.h"
#include "app/core/events/GlobalEventDispatcher.h"
#include "app/core/log/AppLog.h"
#include "app/core/startup/StartupManager.h"
#include "app/net/Call.h"
#include "app/profile/ProfileManager.h"
#include "app/store/StoreService.h"
#include "app/store/payments/IapManager.h"
#include "app/store/payments/IapReports.h"
#include "engine/base/Crypto.h"
#include "engine/base/GrowingPause.h"
#include "engine/base/Time.h"
#include "engine/base/records/FieldList.h"
#include "engine/base/text/Format.h"
#include "engine/device/Preferences.h"

namespace Corvid {
struct StoredPurchases {
  std::vector<std::shared_ptr<PendingPurchase>> Purchases;
};
// PendingPurchase::IsPosting isn't listed below: read back as true after a restart, it would make
// Post turn the purchase away for good.
RECORD(PlatformOrder, FIELD(Code), FIELD(Reference))
RECORD(PlatformProduct, FIELD(Id), FIELD(CurrencyCode), FIELD(Price))
RECORD(PendingPurchase, FIELD(ProfileId), FIELD(Order), FIELD(Request), FIELD(Product), FIELD(BegunAt),
       FIELD(Receipt), FIELD(IsSettled))
RECORD(StoredPurchases, FIELD(Purchases))

static constexpr char PENDING_PURCHASES_KEY[] = "pending_purchases";
// No platform keeps an order open for longer.
static constexpr TimeSpan LONGEST_WAIT_FOR_PLATFORM = TimeSpan::FromHours(30 * 24);

// While the edition is switched, its profile is current before its token is.
static bool IsBuyerPresent(const PendingPurchase& purchase) {
  return AuthorizationManager::IsAdmitted() && purchase.ProfileId == ProfileManager::GetCurrentId() &&
         purchase.ProfileId == AuthorizationManager::GetJwtProfileId();
}

static bool AwaitsServer(const PendingPurchase& purchase) {
  return purchase.Receipt && !purchase.IsSettled;
}

// Looks at the profile but not at the token. While the token lags behind, KeepPosting stays in its
// loop and Post returns unanswered.
static bool IsOwnAndOpen(const std::shared_ptr<PendingPurchase>& purchase) {
  return AwaitsServer(*purchase) && purchase->ProfileId == ProfileManager::GetCurrentId();
}

// An unsettled receipt is kept whatever its age. Other entries go once BegunAt lies more than 30
// days, or 2,592,000 seconds, back, and null ones at once.
static bool IsObsolete(const std::shared_ptr<PendingPurchase>& purchase) {
  return !purchase || (!AwaitsServer(*purchase) &&
                       UtcNow().UnixSeconds() - purchase->BegunAt > LONGEST_WAIT_FOR_PLATFORM.TotalSeconds());
}

// After these failures a receipt may still come, so Buy keeps the entry for OnLateReceipt to find.
static bool MayHaveBeenCharged(PurchaseFailReason reason) {
  return reason == PurchaseFailReason::Billing_TimedOut || reason == PurchaseFailReason::Billing_Unknown;
}

PendingPurchases::PendingPurchases()
    : purchases(ReadJson<StoredPurchases>(Secrets.GetText(PENDING_PURCHASES_KEY))
                    .value_or(StoredPurchases())
                    .Purchases) {
  // Null entries must go before the listeners are set, as the handlers dereference the entries
  // they search.
  std::erase_if(purchases, IsObsolete);
  Listen(IapManager::Create()->LateReceipt, &PendingPurchases::OnLateReceipt);
  Listen(GlobalEventDispatcher::Of<UserChanged>(), &PendingPurchases::Resume);
}

Task<PurchaseResult> PendingPurchases::Buy(PurchaseRequest request, std::string iapCode, double timeout) {
  // The platform sells a product anew only once it has been delivered, whoever has bought it.
  if (std::ranges::any_of(purchases, [&](const Entry& other) {
        return other->Order.Code == iapCode && AwaitsServer(*other);
      }))
    co_return PurchaseResult{.Reason = PurchaseFailReason::Billing_ExistingPurchasePending};

  const Entry purchase = std::make_shared<PendingPurchase>(
      PendingPurchase{.ProfileId = ProfileManager::GetCurrentId(),
                      .Order = {iapCode, NewGuid()},
                      .Request = std::move(request),
                      .Product = IapManager::Instance()->GetProduct(iapCode).value_or(PlatformProduct()),
                      .BegunAt = double(UtcNow().UnixSeconds())});
  // Saved before the platform is asked, so that a receipt arriving after a restart still finds its
  // entry.
  purchases.push_back(purchase);
  Save();

  const Payment payment = co_await IapManager::Instance()->InitiatePurchase(purchase->Order, timeout);
  if (!payment.Receipt) {
    if (!MayHaveBeenCharged(payment.Reason)) Remove(purchase);
    co_return PurchaseResult{.Reason = payment.Reason};
  }
  TakeReceipt(*purchase, *payment.Receipt);
  const PurchaseResult result = co_await Post(purchase);
  // Takes over if the post went unanswered. With nothing open, KeepPosting ends at once.
  Resume();
  co_return result;
}

void PendingPurchases::TakeReceipt(PendingPurchase& purchase, const StoreReceipt& receipt) {
  purchase.Receipt = receipt;
  Save();
  IapReports::Verified(purchase);
}

void PendingPurchases::OnLateReceipt(const PlatformOrder& order, const StoreReceipt& receipt) {
  const auto found = std::ranges::find(purchases, order, &PendingPurchase::Order);
  // The order stays unconfirmed, and so the platform pays it back.
  if (found == purchases.end())
    return AppLog::LogError(
        Format("Order {0} belongs to no purchase that was begun on this device", receipt.TransactionID));

  // A copy, because Settle may erase the very element that the iterator points to.
  const Entry purchase = *found;
  if (purchase->IsSettled) return Settle(purchase);
  // A repeated receipt is neither stored nor reported as verified a second time.
  if (!purchase->Receipt) TakeReceipt(*purchase, receipt);
  Resume();
}

// ---- Posting

Task<PurchaseResult> PendingPurchases::Post(Entry purchase) {
  // The order of the tests matters: with the buyer absent IsPosting must stay untouched, for
  // nothing below would clear it. A second post of an entry under way also ends here. The entry is
  // taken by value, which keeps it alive while the call is awaited.
  if (!IsBuyerPresent(*purchase) || std::exchange(purchase->IsPosting, true))
    co_return PurchaseResult{.IsUnanswered = true};

  const std::string& order = purchase->Receipt->TransactionID;
  PurchaseRequest request = purchase->Request;
  request.Receipt = purchase->Receipt->Data;
  IapReports::Request(*purchase);
  const auto reply = co_await Call<PurchaseResponse>(Adds(StoreService::PurchaseEndpoint), request, {},
                                                     "Delivering order " + order);
  purchase->IsPosting = false;
  IapReports::Response(*purchase, reply);

  // A buyer who has left meanwhile gets the same answer on coming back.
  PurchaseResult result = PurchaseResult::Of(reply);
  if (result.IsUnanswered || !IsBuyerPresent(*purchase)) co_return PurchaseResult{.IsUnanswered = true};
  // Settled before the revenue is reported: a restart in between finds the entry settled and
  // doesn't post it again.
  Settle(purchase);
  if (result.Response) IapReports::Revenue(*purchase, *result.Response);
  result.PaidOrder = order;
  co_return result;
}

void PendingPurchases::Resume() {
  if (posting.IsDone()) posting = KeepPosting();
}

Task<> PendingPurchases::KeepPosting() {
  // The pause comes before the first round too. The loop ends once the current profile has no open
  // receipt, and UserChanged can start it anew.
  for (GrowingPause pause(4, 60); std::ranges::any_of(purchases, IsOwnAndOpen);) {
    co_await Until(StartupManager::IsFinished);
    co_await pause.Wait();
    // A copy, since the list may grow or shrink while Post is awaited.
    for (const Entry& purchase : std::vector(purchases)) {
      // Tested again, as the user may have changed or the entry been settled during an earlier
      // post of this round.
      if (!IsOwnAndOpen(purchase)) continue;
      const PurchaseResult result = co_await Post(purchase);
      if (!result.IsUnanswered) SettledLate.Raise(purchase->Request, result);
    }
  }
}

// ---- Keeping

// A platform that isn't ready tells of the purchase again when it is.
void PendingPurchases::Settle(const Entry& purchase) {
  // Stored before the platform is told, so that an interruption here doesn't lead to another post.
  // If CompletePurchase fails the entry stays, and a repeated receipt leads back here through
  // OnLateReceipt.
  purchase->IsSettled = true;
  Save();
  if (IapManager::Instance()->CompletePurchase(purchase->Order)) Remove(purchase);
}

void PendingPurchases::Remove(const Entry& purchase) {
  std::erase(purchases, purchase);
  Save();
}

// Purchases are stored at once, since the platform may send the app to sleep within the frame.
void PendingPurchases::Save() const {
  Secrets.SetText(PENDING_PURCHASES_KEY, WriteJson(StoredPurchases{purchases}));
  Secrets.StoreChanges();
}
}  // namespace Corvid
