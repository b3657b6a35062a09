// TradeService: the client of trading. So far it finds partners. It tells the user of a failure itself, and
// answers nothing then.
#pragma once
#include "app/net/Service.h"
#include "app/trade/TradePartnerData.h"

namespace Corvid {
class TradeService : public Service<TradeService> {
 public:
  using TradePartnerRequest = Corvid::TradePartnerRequest;
  using TradePartnerPagedRequest = Corvid::TradePartnerPagedRequest;
  using Listing = std::optional<TradePartnerListingData>;

  static constexpr char TRADE_FIND_PARTNER_ENDPOINT[] = "trading://trade_partner";

  Task<Listing> GetPartnerListingsAsync(TradePartnerPagedRequest request);
  Task<Listing> GetPartnerListingsAsync(std::string collectibleId, bool isFollowingFilter);
};
}  // namespace Corvid
