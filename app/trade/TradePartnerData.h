// The wire records of the search for collectors who own a card.
#pragma once
#include "app/Corvid.h"
#include "app/net/Request.h"
#include "app/trade/TradeData.h"

namespace Corvid {
struct TradePartnerRequest : Request {
  TradePartnerRequest() = default;
  // `following`: only those whom the user follows.
  TradePartnerRequest(const std::string& collectibleId, bool following);
};

struct TradePartnerPagedRequest : PagedRequestOf<TradePartnerPagedRequest> {
  TradePartnerPagedRequest() = default;
  TradePartnerPagedRequest(const std::string& collectibleId, bool following);
};

struct TradePartnerData {
  ProfileData Profile;
  bool isFriend = false;
  OrderedMap<std::string, int> CollectibleWithCount;  // copies, by the id of the card
};

struct TradePartnerListingData {
  std::vector<TradeData> TradeListings;
  std::vector<TradePartnerData> Partners;
};
}  // namespace Corvid
