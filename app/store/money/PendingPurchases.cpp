/*
 * Carries a purchase from before the payment is asked for until the platform has been told that it
 * was delivered. Buy records the purchase, gets a receipt from IapManager and posts it to the
 * server, while a receipt that comes later enters through OnLateReceipt. A post without an answer
 * leaves the purchase open, and a single loop, started by Resume, posts open receipts again after
 * growing pauses. A purchase moves one way only, from no receipt to a receipt to settled to
 * removed, and the list is saved along the way so that the next run can go on from there.
 */
#include "app/store/money/PendingPurchases.h"

#include <ranges>

#include "app/account/AuthorizationManager.h"
#include "app/account/UserChanged.h"
#include "app/core/events/GlobalEventDispatcher.h"
#include "app/core/log/AppLog.h"
#include "app/core/startup/StartupManager.h"
#include "app/net/Call.h"
#include "app/profile/ProfileManager.h"
#include "app/rewards/Redeemable.h"
#include "app/services/AnalyticsManager.h"
#include "app/services/engagement/IapDetails.h"
#include "app/store/StoreService.h"
#include "app/store/money/IapManager.h"
#include "engine/base/records/FieldList.h"
#include "engine/base/text/Format.h"
#include "engine/device/Preferences.h"

namespace Corvid {
struct StoredPurchases {
  std::vector<std::shared_ptr<PendingPurchase>> Purchases;
};
// Only the fields listed here are saved. IsPosting isn't among them, so a purchase whose post was
// cut off by the end of a run can be posted in the next one.
RECORD(PendingPurchase, FIELD(ProfileId), FIELD(IapCode), FIELD(Request), FIELD(Receipt), FIELD(IsSettled))
RECORD(StoredPurchases, FIELD(Purchases))

static constexpr char PENDING_PURCHASES_KEY[] = "pending_purchases";
// Seconds between two posts of a receipt.
static constexpr double SHORTEST_PAUSE = 4, LONGEST_PAUSE = 60;

// Post asks this first, so a receipt is posted only while the profile that began the purchase is
// the current one.
static bool IsBuyerPresent(const PendingPurchase& purchase) {
  return AuthorizationManager::IsAdmitted() && purchase.ProfileId == ProfileManager::GetCurrentId();
}

// A purchase without a receipt doesn't count, so one that timed out doesn't keep the user from
// trying the same code again.
static bool AwaitsServer(const std::shared_ptr<PendingPurchase>& purchase) {
  return purchase->Receipt && !purchase->IsSettled;
}

PendingPurchases::PendingPurchases()
    : purchases(ReadJson<StoredPurchases>(Secrets.GetText(PENDING_PURCHASES_KEY))
                    .value_or(StoredPurchases())
                    .Purchases) {
  // The code below dereferences entries without a check, so a null from the saved text has to go
  // first.
  std::erase(purchases, nullptr);
  Listen(IapManager::Create()->LateReceipt, &PendingPurchases::OnLateReceipt);
  // The loop ends when the current profile has nothing open, so a change of user has to start it
  // again for the purchases of the new one.
  Listen(GlobalEventDispatcher::Of<UserChanged>(), &PendingPurchases::Resume);
}

Task<PurchaseResult> PendingPurchases::Buy(PurchaseRequest request, std::string iapCode, double timeout) {
  if (std::ranges::any_of(
          purchases, [&](const Entry& other) { return other->IapCode == iapCode && AwaitsServer(other); }))
    co_return PurchaseResult{.Reason = PurchaseFailReason::Billing_ExistingPurchasePending};

  const auto purchase =
      std::make_shared<PendingPurchase>(ProfileManager::GetCurrentId(), iapCode, std::move(request));
  // Saved before the platform is asked, so that a receipt arriving in a later run still finds its
  // request and its profile.
  purchases.push_back(purchase);
  Save();

  const Payment payment = co_await IapManager::Instance()->InitiatePurchase(iapCode, timeout);
  if (!payment.Receipt) {
    // After a time-out the platform may still take the payment. The entry stays, without a
    // receipt, for OnLateReceipt to find by its code.
    if (payment.Reason != PurchaseFailReason::Billing_TimedOut) Remove(purchase);
    co_return PurchaseResult{.Reason = payment.Reason};
  }
  purchase->Receipt = payment.Receipt;
  // Saved before the post: from here on the receipt can be posted again, even by another run.
  Save();

  const PurchaseResult result = co_await Post(purchase);
  // Needed when the post got no answer. The caller is then told so, and the final result comes
  // through SettledLate.
  Resume();
  co_return result;
}

// A receipt belongs to the latest purchase of its code that has none.
void PendingPurchases::OnLateReceipt(const std::string& iapCode, const StoreReceipt& receipt) {
  // The platform may hand over a known receipt again. If the server has answered already, only the
  // confirmation is repeated, not the post. Settle gets a copy of the pointer because it may erase
  // the very element that the loop variable refers to.
  for (const Entry& known : purchases)
    if (known->Receipt && known->Receipt->TransactionID == receipt.TransactionID)
      return known->IsSettled ? Settle(Entry(known)) : Resume();

  for (const Entry& purchase : purchases | std::views::reverse) {
    if (purchase->IapCode != iapCode || purchase->Receipt) continue;
    purchase->Receipt = receipt;
    Save();
    return Resume();
  }
  // Unconfirmed, it is paid back.
  AppLog::LogError(
      Format("Order {0} belongs to no purchase that was begun on this device", receipt.TransactionID));
}

// ---- Posting

static void TrackIapResponse(const PendingPurchase& purchase, const Reply<PurchaseResponse>& reply) {
  std::string problem = reply.Response ? "" : "Response is null";
  if (const std::optional<Error> error = reply.GetError())
    problem = Format("{0} {1} {2}", error->Reason, error->CustomMessage, error->Code ? error->Code->Code : 0);
  // Three outcomes: "True" for a good reply, "False" when a response came but the reply isn't
  // good, and "false" when there was no response.
  const char* successful = reply ? "True" : reply.Response ? "False" : "false";
  AnalyticsManager::TrackEvent(AnalyticsConstants::IAP_RESPONSE,
                               {"transaction_id", purchase.Receipt->TransactionID, "step_num", "3",
                                "store_item_id", purchase.Request.StoreItemId, "successful", successful,
                                "billing_error", "None", "brantle_error", problem});
}

// The grant tells what was bought: a purchase of an earlier run has no store item any more.
static Redeemable BundleOf(const RedemptionResponseData& grant) {
  // Collectibles starts as an empty map rather than as none, because the counting below
  // dereferences it.
  RedeemableData bundle{.XP = grant.Xp,
                        .Gems = grant.Gems,
                        .Coins = grant.Coins,
                        .Collectibles = CountsById(),
                        .CustomizationUnlocks = grant.CustomizationUnlocks};
  // Counts copies by definition: two pack instances of one definition give that definition the
  // count 2.
  for (const auto& [instance, definition] : grant.PackInstanceIds) ++bundle.Packs[definition];
  for (const CollectibleInstanceModel& copy : grant.CollectibleInstances)
    ++(*bundle.Collectibles)[copy.CollectibleDefinitionId];
  bundle.TrophyDefinitionIDs.emplace();
  for (const TrophyInstanceData& trophy : grant.Trophies)
    bundle.TrophyDefinitionIDs->push_back(trophy.TrophyDefinition.Id);
  return Redeemable(std::move(bundle));
}

static void TrackRevenue(const PendingPurchase& purchase, const PurchaseResponse& response) {
  const PurchaseRequest& request = purchase.Request;
  // GetProduct has none while purchasing isn't ready, as can happen with a purchase of an earlier
  // run. The code alone then stands for the product.
  const auto product =
      IapManager::Instance()->GetProduct(purchase.IapCode).value_or(PlatformProduct{purchase.IapCode});
  AnalyticsManager::TrackIAP(request.CategoryId, request.ProductId, request.StoreItemId, product);
  IapDetails details{.PurchaseData = purchase.Receipt->SignedText,
                     .DataSignature = purchase.Receipt->Signature};
  if (response.RedemptionData) details.Rewards.emplace(BundleOf(*response.RedemptionData));
  AnalyticsManager::Iap(purchase.Receipt->TransactionID, product, 1, details);
}

// Takes the entry by value, which keeps the purchase, and the order that refers into it, alive
// across the wait even if it is removed from the list.
Task<PurchaseResult> PendingPurchases::Post(Entry purchase) {
  // The order of the two checks matters: with the buyer absent, IsPosting must not be set, as
  // nothing would clear it. The exchange lets only one post of a purchase run at a time, and the
  // one turned away reports itself as unanswered, so its caller settles nothing.
  if (!IsBuyerPresent(*purchase) || std::exchange(purchase->IsPosting, true))
    co_return PurchaseResult{.IsUnanswered = true};

  const std::string& order = purchase->Receipt->TransactionID;
  // A copy, so that the receipt's data doesn't also end up in the saved request.
  PurchaseRequest request = purchase->Request;
  request.Receipt = purchase->Receipt->Data;
  AnalyticsManager::TrackEvent(AnalyticsConstants::IAP_REQUEST, {"transaction_id", order, "step_num", "2",
                                                                 "store_item_id", request.StoreItemId});
  const auto reply = co_await Call<PurchaseResponse>(StoreService::PurchaseEndpoint, request, {},
                                                     "Delivering order " + order);
  purchase->IsPosting = false;
  TrackIapResponse(*purchase, reply);

  const PurchaseResult result = PurchaseResult::Of(reply);
  if (result.Response) TrackRevenue(*purchase, *result.Response);
  // Any answer settles the purchase, not just a success. Only without one does it stay open for
  // the loop.
  if (!result.IsUnanswered) Settle(purchase);
  co_return result;
}

// One loop is enough: it looks at the list anew in each round, and so finds what was added while
// it ran.
void PendingPurchases::Resume() {
  if (posting.IsDone()) posting = KeepPosting();
}

Task<> PendingPurchases::KeepPosting() {
  const auto isOwnAndOpen = [](const Entry& purchase) {
    return AwaitsServer(purchase) && purchase->ProfileId == ProfileManager::GetCurrentId();
  };
  // The pauses run 4, 8, 16, 32 and then 60 seconds, as twice 32 is over the limit. The first one
  // comes before the first post.
  for (double pause = SHORTEST_PAUSE; std::ranges::any_of(purchases, isOwnAndOpen);
       pause = std::min(2 * pause, LONGEST_PAUSE)) {
    co_await Until(StartupManager::IsFinished);
    co_await Delay(pause, Clock::Real);
    // Goes over a copy, since Post may remove entries, and Buy may add some, during the wait.
    for (const Entry& purchase : std::vector(purchases)) {
      // Asked again for each entry, as it may have been settled while an earlier one was being
      // posted.
      if (!AwaitsServer(purchase)) continue;
      const PurchaseResult result = co_await Post(purchase);
      // Nobody awaits this result, so it is raised as an event. If Buy is still posting the
      // purchase, Post says unanswered here and the outcome isn't told twice.
      if (!result.IsUnanswered) SettledLate.Raise(purchase->Request, result);
    }
  }
}

// ---- Keeping

// A platform that isn't ready tells of the purchase again when it is.
void PendingPurchases::Settle(const Entry& purchase) {
  purchase->IsSettled = true;
  // If the platform can't be told now, the entry is kept as settled: it isn't posted again, and
  // waits for OnLateReceipt to bring it back here.
  IapManager::Instance()->CompletePurchase(purchase->IapCode) ? Remove(purchase) : Save();
}

// Compares pointers, so other purchases of the same code stay. The argument must not refer into
// the list itself, because erasing shifts the elements.
void PendingPurchases::Remove(const Entry& purchase) {
  std::erase(purchases, purchase);
  Save();
}

// At once: the platform may send the app to sleep within the frame.
void PendingPurchases::Save() const {
  Secrets.SetText(PENDING_PURCHASES_KEY, WriteJson(StoredPurchases{purchases}));
  Secrets.StoreChanges();
}
}  // namespace Corvid
