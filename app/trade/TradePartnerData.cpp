#include "app/trade/TradePartnerData.h"

#include "engine/base/records/FieldList.h"

namespace Corvid {
RECORD(TradePartnerRequest, BASE(Request))
RECORD(TradePartnerPagedRequest, BASE(PagedRequest))
RECORD(TradePartnerData, FIELD(Profile, "profile"), FIELD(isFriend, "friend"),
       FIELD(CollectibleWithCount, "ownership_info"))
RECORD(TradePartnerListingData, FIELD(TradeListings, "listings"), FIELD(Partners, "trade_partners"))

TradePartnerRequest::TradePartnerRequest(const std::string& collectibleId, bool following) {
  AddFilter("to_collectible_id", collectibleId);
  AddFilter("following", following);
}

TradePartnerPagedRequest::TradePartnerPagedRequest(const std::string& collectibleId, bool following) {
  FilterFields = TradePartnerRequest(collectibleId, following).FilterFields;
}
}  // namespace Corvid
