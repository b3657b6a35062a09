// The wire records of the search for collectors who own a card.
#pragma once
#include "app/Corvid.h"
#include "app/net/Request.h"
#include "app/trade/TradeData.h"

namespace Corvid {
struct TradePartnerRequest : Request {
  TradePartnerRequest() = default;
  // With `following`, only collectors are listed whom the user follows.
  TradePartnerRequest(const std::string& collectibleId, bool following);
};

struct TradePartnerPagedRequest : PagedRequestOf<TradePartnerPagedRequest> {
  TradePartnerPagedRequest() = default;
  TradePartnerPagedRequest(const std::string& collectibleId, bool following);
};

struct TradePartnerData {
  ProfileData Profile;
  bool isFriend = false;
  // How many copies the collector has, by the id of the card.
  OrderedMap<std::string, int> CollectibleWithCount;
};

struct TradePartnerListingData {
  std::vector<TradeData> TradeListings;
  std::vector<TradePartnerData> Partners;
};
}  // namespace Corvid
