// TradeManager: what screens and other features ask of trading. So far: who owns a card.
#pragma once
#include "app/core/startup/IStartupSystemAsync.h"
#include "app/trade/TradeService.h"

namespace Corvid {
class TradeManager : public StartupSingleton<TradeManager>, public IStartupSystemAsync {
 public:
  Task<bool> StartupAsync() override { co_return true; }

  // None after a failure, which the user has been told of.
  Task<TradeService::Listing> GetPartnerListingsAsync(TradePartnerPagedRequest request);
  Task<TradeService::Listing> GetPartnerListingsAsync(std::string collectibleId, bool isFollowingFilter);
};
}  // namespace Corvid
