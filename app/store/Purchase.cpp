/*
 * Ties the purchase records to their field names in the data exchanged with the server, and sorts
 * the server's replies into granted, refused and unanswered.
 */
#include "app/store/Purchase.h"

#include <algorithm>

#include "app/net/ErrorCodes.h"
#include "app/net/ResponseInfo.h"
#include "engine/base/records/FieldList.h"
#include "engine/base/text/Format.h"

namespace Corvid {
RECORD(PurchaseRequest, FIELD(Platform, "platform"), FIELD(CategoryId, "category_id"),
       FIELD(ProductId, "product_id"), FIELD(StoreItemId, "store_item_id"), FIELD(Source, "source"),
       FIELD(Receipt, "receipt"))
RECORD(PurchaseResponse, FIELD(RedemptionData, "redemption_response"), FIELD(CostData, "currency_cost"),
       FIELD(PurchaseCount, "purchase_count"))

std::string PurchaseResponse::ToString() const {
  return Format("\nRedemptionData:{0}\nCostData:{1}", RedemptionData ? RedemptionData->ToString() : "",
                CostData.ToString());
}

// An error of the server's own, or one about its load, the session, the clock or the app's version, says
// nothing of the purchase.
static bool IsPurchaseRefused(const ResponseInfo& reply) {
  using namespace ErrorCodes;
  static constexpr int REQUEST_TIMEOUT = 408, TOO_MANY_REQUESTS = 429;
  static constexpr int PASSING_STATUSES[] = {MAINTENANCE_OR_UPDATE, FORBIDDEN, REQUEST_TIMEOUT,
                                             TOO_MANY_REQUESTS};
  static constexpr int PASSING_CODES[] = {JWT_EXPIRED, REFRESH_JWT_EXPIRED, FORCE_UPDATE};

  // A refusal has to pass every one of these tests. A reply with status 429 is an error but stands
  // in the passing list, so it is no refusal, and Of reports the purchase as unanswered.
  const std::int64_t status = reply.Info.ResponseCode;
  return reply.GetError() && reply.Code == GeneralResponseCode::UNKNOWN_ERROR &&
         status < INTERNAL_SERVER_ERROR && std::ranges::count(PASSING_STATUSES, status) == 0 &&
         std::ranges::count(PASSING_CODES, reply.ErrorCode.value_or(0)) == 0;
}

// A refusal shows as no Response with IsUnanswered false. Reason and PaidOrder keep their defaults
// here.
PurchaseResult PurchaseResult::Of(const Reply<PurchaseResponse>& reply) {
  return {.Response = reply.Data,
          .IsUnanswered = !reply && !IsPurchaseRefused(reply),
          .IsUnsent = reply.Info.WasOffline};
}
}  // namespace Corvid
