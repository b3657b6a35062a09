#include "app/store/Purchase.h"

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

// An error of the server's own, or one about the session, the clock or the app's version, says nothing of the
// purchase.
static bool IsPurchaseRefused(const ResponseInfo& reply) {
  const std::int64_t status = reply.Info.ResponseCode;
  return reply.GetError() && status < ErrorCodes::INTERNAL_SERVER_ERROR &&
         status != ErrorCodes::MAINTENANCE_OR_UPDATE && status != ErrorCodes::FORBIDDEN;
}

PurchaseResult PurchaseResult::Of(const Reply<PurchaseResponse>& reply) {
  return {.Response = reply.Data, .IsUnanswered = !reply && !IsPurchaseRefused(reply)};
}
}  // namespace Corvid
