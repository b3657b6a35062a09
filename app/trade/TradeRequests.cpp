#include "app/trade/TradeRequests.h"

#include "app/core/time/DateTimeUtility.h"
#include "app/trade/TradeService.h"
#include "engine/base/records/FieldList.h"

namespace Corvid {
RECORD(TradeInfoRequest, BASE(PagedRequest))
RECORD(TradeIdRequest, BASE(Request))
RECORD(TradeAcceptRequest, BASE(TradeIdRequest))
RECORD(TradeRateRequest, BASE(TradeIdRequest))
RECORD(TradeUpdateRequest, BASE(TradeIdRequest))
RECORD(TradeCreateRequest, FIELD(Comment, "comment"), FIELD(ToId, "to_id"),
       FIELD(ToCollectibles, "to_definition_ids"), FIELD(FromCollectibles, "from_definition_ids"),
       BASE(Request))
RECORD(TradeCommentRequest, FIELD(Id, "id"), FIELD(Comment, "comment"))
RECORD(TradeCommentFetchRequest, BASE(TradeIdRequest))

static Json SideJson(const TradeSide& side) {
  boost::json::object counts;
  for (const auto& [id, count] : side) counts[id] = count;
  return counts;
}

// The newest trades are asked for by the server's clock: with a device that is slow they would be missing.
TradeInfoRequest::TradeInfoRequest(const std::vector<std::string>& tradeStates, int pageCount,
                                   const std::string& sortKey, const std::string& toId,
                                   const std::string& fromId) {
  if (!toId.empty()) AddOrFilter("to_id", toId);
  if (!fromId.empty()) AddOrFilter("from_id", fromId);
  if (!tradeStates.empty()) AddFilter("trade_state", tradeStates);
  AddSort(sortKey, false);
  AddSort("id", false);
  AddLessThanOrEqualFilter(TradeService::MODIFIED_AT,
                           DateTimeExtensions::GetEpochSeconds(DateTimeUtility::UtcNow()) + 1);
  PageCount = pageCount;
}

TradeIdRequest::TradeIdRequest(const std::string& tradeId) {
  AddFilter("id", tradeId);
}

TradeAcceptRequest::TradeAcceptRequest(const std::string& tradeId, const std::string& tradeStateId)
    : TradeIdRequest(tradeId) {
  AddFilter("trade_state_id", tradeStateId);
}

TradeRateRequest::TradeRateRequest(const std::string& tradeId, int rating) : TradeIdRequest(tradeId) {
  AddUpdate("rating", rating);
}

TradeUpdateRequest::TradeUpdateRequest(const std::string& tradeId, const std::string& toId,
                                       const TradeSide& toCollectibles, const TradeSide& fromCollectibles)
    : TradeIdRequest(tradeId) {
  AddFilter("to_id", toId);
  AddFilter("to_definition_ids", SideJson(toCollectibles));
  AddFilter("from_definition_ids", SideJson(fromCollectibles));
}

TradeCommentFetchRequest::TradeCommentFetchRequest(const std::string& tradeId) : TradeIdRequest(tradeId) {
  AddSelect("comment");
}
}  // namespace Corvid
