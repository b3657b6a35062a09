// The records of a purchase: what is asked, what the server answers, and how it has ended.
#pragma once
#include "app/rewards/RedemptionResponse.h"
#include "app/store/CurrencyCostData.h"

namespace Corvid {
struct PurchaseRequest {
  std::string Platform = "android";
  std::string CategoryId, ProductId, StoreItemId;
  std::string Source;  // where in the app the purchase began
  Json Receipt;        // null unless the item was paid with money
};

struct PurchaseResponse {
  std::optional<RedemptionResponseData> RedemptionData;
  CurrencyCostData CostData;
  int PurchaseCount = 0;  // how often the user has bought the item by now

  bool HasValidCustomization() const { return RedemptionData && RedemptionData->HasValidCustomization(); }
  std::string ToString() const;
};

// What the platform made of a purchase for money. None: it had no part in the failure.
BOOST_DEFINE_ENUM_CLASS(PurchaseFailReason, None, Billing_PurchasingUnavailable,
                        Billing_ExistingPurchasePending, Billing_ProductUnavailable, Billing_SignatureInvalid,
                        Billing_UserCancelled, Billing_PaymentDeclined, Billing_DuplicateTransaction,
                        Billing_TimedOut, Billing_Unknown)

template <class T>
struct Reply;

struct PurchaseResult {
  static PurchaseResult Of(const Reply<PurchaseResponse>& reply);

  std::optional<PurchaseResponse> Response;  // set when the purchase was granted
  PurchaseFailReason Reason = PurchaseFailReason::None;
  bool IsUnanswered = false;  // the server has said neither yes nor no: the purchase may have been granted
  bool IsUnsent = false;      // there was no network to ask the server by
  std::string PaidOrder;      // the number of the receipt that the server has granted or refused
};
}  // namespace Corvid
