#include "app/trade/TradeManager.h"

namespace Corvid {
Task<TradeService::Listing> TradeManager::GetPartnerListingsAsync(TradePartnerPagedRequest request) {
  return TradeService::Instance()->GetPartnerListingsAsync(std::move(request));
}

Task<TradeService::Listing> TradeManager::GetPartnerListingsAsync(std::string collectibleId,
                                                                  bool isFollowingFilter) {
  return TradeService::Instance()->GetPartnerListingsAsync(std::move(collectibleId), isFollowingFilter);
}
}  // namespace Corvid
