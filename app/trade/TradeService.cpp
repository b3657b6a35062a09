#include "app/trade/TradeService.h"

#include <fmt/ranges.h>

#include "app/core/log/AppLog.h"
#include "app/core/text/TermLookup.h"
#include "app/core/time/JustNow.h"
#include "app/net/Call.h"
#include "app/profile/ProfileManager.h"
#include "app/trade/TradeModel.h"
#include "app/ui/popups/Ask.h"
#include "app/ui/popups/PopupManager.h"
#include "app/ui/popups/errors/ReportFailure.h"
#include "engine/base/records/FieldList.h"

namespace Corvid {
struct TradeValueResponse {
  float Value = 0;
};
struct TradeCountData {
  std::optional<int> Count;
};
RECORD(TradeValueResponse, FIELD(Value, "data"))
RECORD(TradeCountData, FIELD(Count, "count"))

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

// True when the call has failed, which the user has been told of then.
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

Task<bool> Succeeds(Task<Reply<>> call) {
  co_return !CheckForTradeErrors(co_await call);
}

// ---- What became of a call whose answer was lost

// Fetches the trades that changed last.
Task<PageReply<TradeInfoResponseData>> FetchLatestTrades() {
  return CallPage<TradeInfoResponseData>(
      Asks(TradeService::TRADE_FIND_ENDPOINT),
      TradeService::CreateTradeInfoRequest({}, SecondaryTradeFilter::All, 0));
}

// The same text for equal offers, in whatever order their cards were chosen.
std::string DealOf(const std::string& fromId, const std::string& toId, const TradeSide& fromCards,
                   const TradeSide& toCards) {
  const auto sorted = [](const TradeSide& side) {
    return std::map<std::string, int>(side.begin(), side.end());
  };
  return fmt::format("{} {} {} {}", fromId, toId, sorted(fromCards), sorted(toCards));
}

std::string DealOf(const TradeData& trade) {
  const auto cards = [](const std::optional<TradeCollectibleData>& side) {
    return side ? side->CollectibleDefinitionCounts : TradeSide();
  };
  return DealOf(trade.FromId, trade.ToId, cards(trade.FromTradeData), cards(trade.ToTradeData));
}

std::string DealOf(const ModifiableTradeInfo& trade) {
  return DealOf(trade.FromId, trade.ToId, trade.FromCollectibles.GetCounts(),
                trade.ToCollectibles.GetCounts());
}

// Fetches the user's offers to this collector that wait or were accepted: one that came to nothing may be
// made again. A list of all trades can't tell whether an offer is there: it may stand on a further page.
Task<PageReply<TradeInfoResponseData>> FetchOffersTo(std::string collectorId) {
  TradeInfoRequest request;
  request.AddFilter("from_id", ProfileManager::GetCurrentId());
  request.AddFilter("to_id", collectorId);
  request.AddFilter("trade_state",
                    TradeService::DetermineTradeStateFilters({TradeState::Pending, TradeState::Accepted}));
  request.AddSort(TradeService::MODIFIED_AT, false);
  return CallPage<TradeInfoResponseData>(Asks(TradeService::TRADE_FIND_ENDPOINT), request);
}

// The ids of the offers that are this deal.
std::set<std::string> FindEqual(const PageReply<TradeInfoResponseData>& offers, const std::string& deal,
                                bool onlyPending = false) {
  std::set<std::string> ids;
  if (!offers || !offers.Data->tradeData) return ids;
  for (const TradeData& trade : *offers.Data->tradeData)
    if (DealOf(trade) == deal && (!onlyPending || TradeModel(trade).IsPending())) ids.insert(trade.Id);
  return ids;
}

// Goes by the ids, since answers and comments change a trade's time. Empty when none is new.
std::string FindNew(const std::set<std::string>& offers, const std::set<std::string>& before) {
  const auto isNew = [&](const std::string& id) { return !before.contains(id); };
  const auto found = std::ranges::find_if(offers, isNew);
  return found == offers.end() ? "" : *found;
}

Task<bool> HasArrived(std::string deal, std::string collectorId, std::set<std::string> before) {
  co_return !FindNew(FindEqual(co_await FetchOffersTo(collectorId), deal), before).empty();
}

Task<bool> AskForAnother(const char* reasonTerm) {
  co_return co_await Ask(PopupData{.title = TermLookup::Get("Trades/SEND_ANOTHER"),
                                   .message = TermLookup::Get(reasonTerm),
                                   .confirmText = TermLookup::Get("Common/Yes"),
                                   .cancelText = TermLookup::Get("Common/No")}) == PopupAnswer::Confirmed;
}

Task<bool> HasComment(TradeCommentRequest sent, DateTime since) {
  const auto reply =
      co_await Call<TradeData>(Asks(TradeService::TRADE_FIND_ENDPOINT), TradeCommentFetchRequest(sent.Id));
  co_return bool(reply) && std::ranges::any_of(reply.Data->Comments, [&](const TradeCommentData& comment) {
    return comment.CommenterId == ProfileManager::GetCurrentId() && comment.CreateTime >= since &&
           comment.Comment == sent.Comment;
  });
}

// What has become of a trade that isn't any more what the user saw. Nothing when it still is.
const char* WordChange(const TradeModel& trade, const ResponseInfo& refusal) {
  switch (trade.GetTradeState()) {
    case TradeState::Accepted:
      return "Trades/TRADE_ACCEPTED";
    case TradeState::Canceled:
      return "Trades/TRADE_CANCELED";
    case TradeState::Declined:
      return "Trades/TRADE_DECLINED";
    case TradeState::Expired:
      return "Trades/TRADE_EXPIRED";
    case TradeState::Voided:
      return "Trades/NOT_VALID";
    default:  // an offer that waits, but not the one that was answered
      return refusal.ErrorCode == TRADE_NOT_FOUND ? "Trades/TRADE_CHANGED" : nullptr;
  }
}

std::shared_ptr<TradeModel> FindTrade(const PageReply<TradeInfoResponseData>& latest, const std::string& id) {
  if (!latest || !latest.Data->tradeData) return nullptr;
  const auto found = std::ranges::find(*latest.Data->tradeData, id, &TradeData::Id);
  return found == latest.Data->tradeData->end() ? nullptr : std::make_shared<TradeModel>(*found);
}

using TradeMatcher = std::function<bool(const TradeModel&)>;

TradeMatcher HasState(TradeState wanted) {
  return [wanted](const TradeModel& trade) { return trade.GetTradeState() == wanted; };
}

// The trade may have become what was asked for, by this call or by one before it whose answer was lost: then
// this one may be refused, and yet it is done. Who can't look doesn't know, and isn't told of the refusal.
Task<TradeAnswer> AnswerTo(Task<Reply<>> call, std::string tradeId, TradeMatcher isAsWanted) {
  const Reply<> reply = co_await call;
  if (reply || reply.IsCancelled()) co_return TradeAnswer{bool(reply)};
  const auto latest = co_await FetchLatestTrades();
  const std::shared_ptr<TradeModel> trade = FindTrade(latest, tradeId);
  if (trade && isAsWanted(*trade)) co_return TradeAnswer{true};

  const bool isUncertain = reply.GetError() && !latest;
  const char* const change = trade ? WordChange(*trade, reply) : nullptr;
  if (!change) {
    CheckForTradeErrors(isUncertain ? static_cast<const ResponseInfo&>(latest) : reply);
    co_return TradeAnswer{.IsUnheard = !latest && !reply.Info.WasOffline};
  }
  PopupManager::Instance()->Instantiate(
      {.title = TermLookup::Get("Trades/TRADES"), .message = TermLookup::Get(change)});
  co_return TradeAnswer{false, trade};
}
}  // namespace

const OrderedMap<TradeState, std::string> TradeService::FilterKeys = {
    {TradeState::Pending, "pending"},   {TradeState::Accepted, "accepted"},
    {TradeState::Canceled, "canceled"}, {TradeState::Declined, "declined"},
    {TradeState::Inactive, "inactive"}, {TradeState::Voided, "voided"},
    {TradeState::Expired, "expired"},   {TradeState::All, "all"}};

const OrderedMap<std::string, TradeState> TradeService::TradeStateDict = [] {
  OrderedMap<std::string, TradeState> states;
  for (const auto& [state, name] : FilterKeys) states[name] = state;
  return states;
}();

// ---- Lists

std::vector<std::string> TradeService::DetermineTradeStateFilters(const std::set<TradeState>& tradeStates) {
  using enum TradeState;
  std::vector<std::string> names;
  const auto add = [&](std::initializer_list<TradeState> states) {
    for (const TradeState state : states) names.push_back(FilterKeys.at(state));
  };
  for (const TradeState state : tradeStates) {
    if (state == All)
      add({Canceled, Declined, Voided, Expired, Accepted, Pending});
    else if (state == Inactive)
      add({Canceled, Declined, Voided, Expired});
    else
      add({state});
  }
  return names;
}

TradeInfoRequest TradeService::CreateTradeInfoRequest(const std::set<TradeState>& tradeStates,
                                                      SecondaryTradeFilter secondaryFilter, int pageCount) {
  const std::string me = ProfileManager::GetCurrentId();
  return {DetermineTradeStateFilters(tradeStates.empty() ? std::set{TradeState::All} : tradeStates),
          pageCount > 0 ? pageCount : TRADE_PAGE_COUNT, MODIFIED_AT,
          secondaryFilter == SecondaryTradeFilter::Sent ? "" : me,
          secondaryFilter == SecondaryTradeFilter::Received ? "" : me};
}

Task<std::optional<TradeService::Trades>> TradeService::GetTradesAsync(TradeInfoRequest fetchRequest) {
  auto reply = co_await CallPage<TradeInfoResponseData>(Asks(TRADE_FIND_ENDPOINT), fetchRequest, {},
                                                        "Unable to fetch trades! ");
  if (CheckForTradeErrors(reply)) co_return std::nullopt;
  if (!reply.Data->tradeData) {
    AppLog::LogError("Unable to fetch trades! ");
    co_return std::nullopt;
  }
  Trades trades;
  for (TradeData& trade : *reply.Data->tradeData)
    trades.push_back(std::make_shared<TradeModel>(std::move(trade)));
  co_return trades;
}

Task<std::optional<int>> TradeService::GetTradeCountOnly(std::stop_token token) {
  const auto reply = co_await Call<TradeCountData>(
      Asks(TRADE_COUNT_ENDPOINT), {}, token, "Something went wrong when trying to fetch the Trade count",
      {.Verb = HttpVerb::Get});
  co_return reply ? reply.Data->Count : std::nullopt;
}

Task<TradeService::Listing> TradeService::GetPartnerListingsAsync(TradePartnerPagedRequest request) {
  co_return ListingOf(co_await Call<TradePartnerListingData>(
      Asks(TRADE_FIND_PARTNER_ENDPOINT), request, request.GetCancellationToken(), PARTNERS_FAILED));
}

Task<TradeService::Listing> TradeService::GetPartnerListingsAsync(std::string collectibleId,
                                                                  bool isFollowingFilter) {
  const TradePartnerRequest request(collectibleId, isFollowingFilter);
  co_return ListingOf(co_await Call<TradePartnerListingData>(Asks(TRADE_FIND_PARTNER_ENDPOINT), request, {},
                                                             PARTNERS_FAILED));
}

// ---- One trade

// The id of the one that was sent unheard among these equal offers. Empty when it isn't there.
std::string TradeService::FindUnheardId(const std::string& deal, const std::set<std::string>& equal) const {
  const auto unheard = unheardOffers.find(deal);
  return unheard == unheardOffers.end() ? "" : FindNew(equal, unheard->second);
}

std::shared_ptr<TradeModel> TradeService::FindUnheard(const TradeModel& sent,
                                                      const PageReply<TradeInfoResponseData>& offers) const {
  const std::string deal = DealOf(sent.TradeInfo);
  return FindTrade(offers, FindUnheardId(deal, FindEqual(offers, deal)));
}

Task<TradeAnswer> TradeService::CreateTradeAsync(TradeSide toCollectibleIdsWithCount,
                                                 TradeSide fromCollectibleIdsWithCount, std::string toId,
                                                 std::string comment,
                                                 std::shared_ptr<const TradeModel> former) {
  TradeCreateRequest request;
  request.Comment = std::move(comment);
  request.ToId = std::move(toId);
  request.ToCollectibles = std::move(toCollectibleIdsWithCount);
  request.FromCollectibles = std::move(fromCollectibleIdsWithCount);

  const std::string deal =
      DealOf(ProfileManager::GetCurrentId(), request.ToId, request.FromCollectibles, request.ToCollectibles);
  const auto offers = co_await FetchOffersTo(request.ToId);
  if (CheckForTradeErrors(offers)) co_return TradeAnswer{.IsUnheard = unheardOffers.contains(deal)};
  const std::set<std::string> equal = FindEqual(offers, deal);
  const bool wentOut = !FindUnheardId(deal, equal).empty();
  if ((wentOut || !FindEqual(offers, deal, true).empty()) && !co_await AskForAnother("Trades/ALREADY_SENT")) {
    if (wentOut) unheardOffers.erase(deal);
    co_return TradeAnswer{wentOut};
  }
  const auto first = former ? FindUnheard(*former, offers) : nullptr;
  if (first && !co_await AskForAnother("Trades/FIRST_SENT")) co_return TradeAnswer{false, first};

  unheardOffers[deal] = equal;  // and so it stays when the user leaves, or another one signs in
  const auto reply = co_await Call<>(Adds(TRADE_CREATE_ENDPOINT), request, {}, "Unable to create trade! ");
  const bool isDone = co_await WasDone(reply, [=] { return HasArrived(deal, request.ToId, equal); });
  if (isDone || reply.GetError() || reply.Info.WasOffline) unheardOffers.erase(deal);
  if (!isDone) CheckForTradeErrors(reply);
  co_return TradeAnswer{.IsDone = isDone, .IsUnheard = unheardOffers.contains(deal)};
}

Task<TradeAnswer> TradeService::AcceptTradeAsync(std::string tradeId, std::string tradeStateId) {
  return AnswerTo(Call<>(Adds(TRADE_ACCEPT_ENDPOINT), TradeAcceptRequest(tradeId, tradeStateId), {},
                         "Unable to accept trade!"),
                  tradeId, HasState(TradeState::Accepted));
}

Task<TradeAnswer> TradeService::DeclineTradeAsync(std::string tradeId) {
  return AnswerTo(
      Call<>(Adds(TRADE_DECLINE_ENDPOINT), TradeIdRequest(tradeId), {}, "Unable to decline trade! "), tradeId,
      HasState(TradeState::Declined));
}

Task<TradeAnswer> TradeService::CancelTradeAsync(std::string tradeId) {
  return AnswerTo(
      Call<>(Adds(TRADE_CANCEL_ENDPOINT), TradeIdRequest(tradeId), {}, "Unable to cancel trade! "), tradeId,
      HasState(TradeState::Canceled));
}

Task<TradeAnswer> TradeService::UpdateTradeAsync(std::string tradeId, TradeSide toCollectibleIdsWithCount,
                                                 TradeSide fromCollectibleIdsWithCount, std::string toId) {
  const std::string deal =
      DealOf(ProfileManager::GetCurrentId(), toId, fromCollectibleIdsWithCount, toCollectibleIdsWithCount);
  return AnswerTo(
      Call<>(Sets(TRADE_UPDATE_ENDPOINT),
             TradeUpdateRequest(tradeId, toId, toCollectibleIdsWithCount, fromCollectibleIdsWithCount), {},
             "Unable to update trade! "),
      tradeId,
      [deal](const TradeModel& trade) { return trade.IsPending() && DealOf(*trade.tradeData) == deal; });
}

Task<TradeAnswer> TradeService::FindOutcomeAsync(std::shared_ptr<const TradeModel> sent) {
  const bool isNew = sent->IsLocalOnly();
  const auto trades = co_await (isNew ? FetchOffersTo(sent->TradeInfo.ToId) : FetchLatestTrades());
  if (!trades) co_return TradeAnswer{.IsUnheard = true};
  const auto trade = isNew ? FindUnheard(*sent, trades) : FindTrade(trades, sent->GetId());
  const bool hasChanged = trade && trade->GetTradeStateId() != sent->GetTradeStateId();
  co_return TradeAnswer{.ChangedTrade = hasChanged ? trade : nullptr};
}

// The ids from before are only of offers that waited or were accepted. An old one that came to nothing would
// look like the one that was sent.
void TradeService::NoticeSeen(const TradeModel& trade) {
  if (trade.IsLocalOnly() || trade.IsInactive()) return;
  const std::string deal = DealOf(*trade.tradeData);
  if (!FindUnheardId(deal, {trade.GetId()}).empty()) unheardOffers.erase(deal);
}

Task<bool> TradeService::AddTradeCommentAsync(std::string tradeId, std::string comment) {
  const TradeCommentRequest request{std::move(tradeId), std::move(comment)};
  const DateTime begun = JustNow();
  const auto reply = co_await Call<>(Adds(TRADE_COMMENT_ENDPOINT), request, {}, "Unable to add comment!");
  co_return co_await WasDone(reply, [=] { return HasComment(request, begun); }) ||
      !CheckForTradeErrors(reply);
}

Task<bool> TradeService::RateTradeAsync(std::string tradeId, int rating) {
  return Succeeds(
      Call<>(Adds(TRADE_RATE_ENDPOINT), TradeRateRequest(tradeId, rating), {}, "Unable to rate trade! "));
}

Task<float> TradeService::GetTradeValueAsync(std::string tradeId) {
  const auto reply =
      co_await Call<TradeValueResponse>(Asks(TRADE_VALUE_ENDPOINT), TradeIdRequest(tradeId), {},
                                        "Error returned when fetching trade value! ", {.Whole = true});
  co_return CheckForTradeErrors(reply) ? -1 : reply.Data->Value;
}

Task<std::optional<TradeCommentModel>> TradeService::GetTradeCommentsAsync(std::string tradeId) {
  auto reply = co_await Call<TradeData>(Asks(TRADE_FIND_ENDPOINT), TradeCommentFetchRequest(tradeId), {},
                                        "Unable to fetch trade comments, response was null! ");
  if (CheckForTradeErrors(reply)) co_return std::nullopt;
  const TradeData& trade = *reply.Data;
  co_return TradeCommentModel::Of(trade,
                                  trade.FromId == ProfileManager::GetCurrentId() ? trade.ToId : trade.FromId);
}
}  // namespace Corvid
