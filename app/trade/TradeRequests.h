// The bodies of trading's requests.
#pragma once
#include "app/net/Request.h"

namespace Corvid {
// Cards with how many of each, by their ids.
using TradeSide = OrderedMap<std::string, int>;

struct TradeInfoRequest : PagedRequestOf<TradeInfoRequest> {
  TradeInfoRequest() = default;
  // Asks for trades up to now, the newest first. Empty ids and states aren't sent.
  TradeInfoRequest(const std::vector<std::string>& tradeStates, int pageCount, const std::string& sortKey,
                   const std::string& toId, const std::string& fromId);
};

struct TradeIdRequest : Request {
  explicit TradeIdRequest(const std::string& tradeId = {});
};

struct TradeAcceptRequest : TradeIdRequest {
  explicit TradeAcceptRequest(const std::string& tradeId = {}, const std::string& tradeStateId = {});
};

struct TradeRateRequest : TradeIdRequest {
  explicit TradeRateRequest(const std::string& tradeId = {}, int rating = 0);
};

struct TradeUpdateRequest : TradeIdRequest {
  explicit TradeUpdateRequest(const std::string& tradeId = {}, const std::string& toId = {},
                              const TradeSide& toCollectibles = {}, const TradeSide& fromCollectibles = {});
};

struct TradeCreateRequest : Request {
  std::string Comment, ToId;
  TradeSide ToCollectibles, FromCollectibles;
};

struct TradeCommentRequest {
  std::string Id, Comment;
};

struct TradeCommentFetchRequest : TradeIdRequest {
  explicit TradeCommentFetchRequest(const std::string& tradeId = {});
};
}  // namespace Corvid
