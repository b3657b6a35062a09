// TradeService: the client of trading. It tells the user of a failure itself, and answers nothing, or false,
// then: whoever calls it says no more about it.
#pragma once
#include <map>
#include <set>

#include "app/net/ResponseInfo.h"
#include "app/net/Service.h"
#include "app/trade/TradeData.h"
#include "app/trade/TradePartnerData.h"
#include "app/trade/TradeRequests.h"
#include "app/trade/TradeState.h"

namespace Corvid {
class TradeModel;
struct TradeCommentModel;

// How a request about a trade has ended. When it was refused because others have changed the trade, or its
// time was over, that comes with it.
struct TradeAnswer {
  bool IsDone = false;
  std::shared_ptr<TradeModel> ChangedTrade;
  // It may have been done: neither an answer came nor a look at the trades. A new offer that such a look
  // didn't find may still be on its way.
  bool IsUnheard = false;
};

class TradeService : public Service<TradeService> {
 public:
  using SecondaryTradeFilter = Corvid::SecondaryTradeFilter;
  using TradePartnerRequest = Corvid::TradePartnerRequest;
  using TradePartnerPagedRequest = Corvid::TradePartnerPagedRequest;
  using Listing = std::optional<TradePartnerListingData>;
  using Trades = std::vector<std::shared_ptr<TradeModel>>;

  static constexpr char TRADE_FIND_ENDPOINT[] = "trading://trades";
  static constexpr char TRADE_CREATE_ENDPOINT[] = "trading://trades/create";
  static constexpr char TRADE_ACCEPT_ENDPOINT[] = "trading://trades/accept";
  static constexpr char TRADE_DECLINE_ENDPOINT[] = "trading://trades/decline";
  static constexpr char TRADE_CANCEL_ENDPOINT[] = "trading://trades/cancel";
  static constexpr char TRADE_UPDATE_ENDPOINT[] = "trading://trades/update";
  static constexpr char TRADE_COMMENT_ENDPOINT[] = "trading://trades/comment";
  static constexpr char TRADE_VALUE_ENDPOINT[] = "trading://trades/trade_value";
  static constexpr char TRADE_RATE_ENDPOINT[] = "trading://trades/rate";
  static constexpr char TRADE_FIND_PARTNER_ENDPOINT[] = "trading://trade_partner";
  static constexpr char TRADE_COUNT_ENDPOINT[] = "trading://trades/pending_count";
  static constexpr char MODIFIED_AT[] = "modified_at";
  static constexpr int TRADE_PAGE_COUNT = 20;

  // The states of trades as the servers name them. A draft's has no name there.
  static const OrderedMap<TradeState, std::string> FilterKeys;
  static const OrderedMap<std::string, TradeState> TradeStateDict;

  // The signed-in user's trades in these states, all if there are none. A page of 0 is one of the usual size.
  static TradeInfoRequest CreateTradeInfoRequest(const std::set<TradeState>& tradeStates,
                                                 SecondaryTradeFilter secondaryFilter, int pageCount = 0);
  // States that stand for several, such as Inactive, are sent as those.
  static std::vector<std::string> DetermineTradeStateFilters(const std::set<TradeState>& tradeStates);

  Task<std::optional<Trades>> GetTradesAsync(TradeInfoRequest fetchRequest);
  // How many offers wait for the signed-in user's answer.
  Task<std::optional<int>> GetTradeCountOnly(std::stop_token token = {});
  // Asks before the same offer goes out twice. It counts as done when the first is enough. `former` is what
  // was sent unheard before the user changed the cards. If that did go out, the user is asked too, and it
  // comes with the answer when it is enough.
  Task<TradeAnswer> CreateTradeAsync(TradeSide toCollectibleIdsWithCount,
                                     TradeSide fromCollectibleIdsWithCount, std::string toId,
                                     std::string comment, std::shared_ptr<const TradeModel> former = {});
  Task<TradeAnswer> AcceptTradeAsync(std::string tradeId, std::string tradeStateId);
  Task<TradeAnswer> DeclineTradeAsync(std::string tradeId);
  Task<TradeAnswer> CancelTradeAsync(std::string tradeId);
  Task<TradeAnswer> UpdateTradeAsync(std::string tradeId, TradeSide toCollectibleIdsWithCount,
                                     TradeSide fromCollectibleIdsWithCount, std::string toId);
  // What became of a trade since it was sent like this and nothing was heard. Without a ChangedTrade it
  // wasn't done.
  Task<TradeAnswer> FindOutcomeAsync(std::shared_ptr<const TradeModel> sent);
  // For whoever shows a trade: who has seen that an offer went out may send another.
  void NoticeSeen(const TradeModel& trade);
  Task<bool> AddTradeCommentAsync(std::string tradeId, std::string comment);
  Task<bool> RateTradeAsync(std::string tradeId, int rating);
  // How many points the signed-in user gains by a trade; -1 when that isn't known.
  Task<float> GetTradeValueAsync(std::string tradeId);
  Task<std::optional<TradeCommentModel>> GetTradeCommentsAsync(std::string tradeId);

  Task<Listing> GetPartnerListingsAsync(TradePartnerPagedRequest request);
  Task<Listing> GetPartnerListingsAsync(std::string collectibleId, bool isFollowingFilter);

 private:
  std::string FindUnheardId(const std::string& deal, const std::set<std::string>& equal) const;
  std::shared_ptr<TradeModel> FindUnheard(const TradeModel& sent,
                                          const PageReply<TradeInfoResponseData>& offers) const;

  // The offers that were sent and of which nothing was heard, with the ids of their equals from before: one
  // with another id is what was sent. They outlive the screen, and guard the next sending. What the screen
  // itself keeps of such an offer only serves to find out what to show.
  std::map<std::string, std::set<std::string>> unheardOffers;
};
}  // namespace Corvid
