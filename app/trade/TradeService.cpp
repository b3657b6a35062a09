#include "app/trade/TradeService.h"

#include "app/net/Call.h"
#include "app/ui/popups/ReportFailure.h"

namespace Corvid {
namespace {
enum TradeErrorCode {
  UNKNOWN_TRADE_ERROR = 12000,
  PROFILE_UNABLE_TO_TRADE,
  PROFILE_UNABLE_TO_COMMENT,
  PROFILE_DOESNT_OWN_COLLECTIBLE_DEFINITIONS,
  PROFILE_DOESNT_OWN_COLLECTIBLE_INSTANCES,
  TRADE_CANCELED,
  TRADE_EXPIRED,
  TRADE_DECLINED,
  TRADE_VOIDED,
  TRADE_NOT_FOUND,
  PROFILE_NOT_FOUND,
  TRADING_DISABLED,
  INAPPROPRIATE_COMMENT,
  COMMENT_TOO_LONG,
  PARTNER_UNABLE_TO_TRADE,
  PARTNER_BLOCKED_YOU,
  YOU_BLOCKED_PARTNER,
};

constexpr char PARTNERS_FAILED[] = "Unable to fetch trade partners and listings, response was null! ";

// True for a failure, which the user has been told of then.
bool CheckForTradeErrors(const ResponseInfo& result) {
  static constexpr char SUSPENSION[] = "Trades/SUSPENSION", TRADES[] = "Trades/TRADES";
  if (result) return false;
  ReportFailure(result, {{PROFILE_UNABLE_TO_TRADE, "Trades/UNABLE_TO_TRADE", SUSPENSION},
                         {PROFILE_UNABLE_TO_COMMENT, "Trades/UNABLE_TO_COMMENT", SUSPENSION},
                         {PROFILE_DOESNT_OWN_COLLECTIBLE_DEFINITIONS,
                          "Trades/PROFILE_DOESNT_OWN_COLLECTIBLE_DEFINITIONS", SUSPENSION},
                         {PROFILE_DOESNT_OWN_COLLECTIBLE_INSTANCES, "Trades/NOT_VALID", TRADES},
                         {TRADE_CANCELED, "Trades/TRADE_CANCELED", TRADES},
                         {TRADE_EXPIRED, "Trades/TRADE_EXPIRED", TRADES},
                         {TRADE_DECLINED, "Trades/TRADE_DECLINED", TRADES},
                         {TRADE_VOIDED, "Trades/NOT_VALID", TRADES},
                         {TRADE_NOT_FOUND, "Trades/NOT_VALID", TRADES},
                         {PROFILE_NOT_FOUND, "Trades/NOT_VALID", TRADES},
                         {TRADING_DISABLED, "Trades/TRADING_DISABLED", TRADES},
                         {INAPPROPRIATE_COMMENT, "Trades/INAPPROPRIATE_COMMENT", TRADES},
                         {COMMENT_TOO_LONG, "Trades/COMMENT_TOO_LONG", TRADES},
                         {PARTNER_UNABLE_TO_TRADE, "Trades/PARTNER_UNABLE_TO_TRADE", TRADES},
                         {PARTNER_BLOCKED_YOU, "Trades/PARTNER_BLOCKED_YOU", TRADES},
                         {YOU_BLOCKED_PARTNER, "Trades/YOU_BLOCKED_PARTNER", TRADES}});
  return true;
}

TradeService::Listing ListingOf(Reply<TradePartnerListingData> reply) {
  return CheckForTradeErrors(reply) ? std::nullopt : std::move(reply.Data);
}
}  // namespace

Task<TradeService::Listing> TradeService::GetPartnerListingsAsync(TradePartnerPagedRequest request) {
  co_return ListingOf(co_await Call<TradePartnerListingData>(
      TRADE_FIND_PARTNER_ENDPOINT, request, request.GetCancellationToken(), PARTNERS_FAILED));
}

Task<TradeService::Listing> TradeService::GetPartnerListingsAsync(std::string collectibleId,
                                                                  bool isFollowingFilter) {
  const TradePartnerRequest request(collectibleId, isFollowingFilter);
  co_return ListingOf(
      co_await Call<TradePartnerListingData>(TRADE_FIND_PARTNER_ENDPOINT, request, {}, PARTNERS_FAILED));
}
}  // namespace Corvid
