/*
 * Stands between the trade screens and TradeService: it passes requests on and tells the rest of
 * the app what their answers change. Answers that can alter a trade run through Notice, which
 * announces an accepted trade and refreshes the badge; fetched lists run through NoticeAnswers,
 * which looks for swaps not announced yet. Both rely on announcedTradeId, so that the trade
 * announced last isn't announced again from a list. The count of trades is cached for the
 * signed-in user; a change of user drops it, stops its request and moves the mark for known
 * answers to the present.
 */
#include "app/trade/TradeManager.h"

#include <algorithm>

#include "app/account/UserChanged.h"
#include "app/collectibles/binder/BinderSettingsDTO.h"
#include "app/collectibles/binder/CollectibleEvents.h"
#include "app/core/events/GlobalEventDispatcher.h"
#include "app/core/log/AppLog.h"
#include "app/core/text/TermLookup.h"
#include "app/core/time/DateTimeUtility.h"
#include "app/home/ActivityManager.h"
#include "app/profile/ProfileManager.h"
#include "app/profile/ProfileRequests.h"
#include "app/trade/TradeModel.h"
#include "engine/base/text/DateText.h"

namespace Corvid {
namespace {
// A swap changes which cards the user has, and with them the score.
void AnnounceSwap(std::vector<std::string> cardIds) {
  GlobalEventDispatcher::Dispatch(HoldingsChanged{std::move(cardIds)});
  Forget(ProfileManager::Instance()->RefreshCurrentProfile(true, false, false));
}

template <class T>
std::shared_ptr<const T> FindIn(const OrderedMap<std::string, std::shared_ptr<const T>>& all,
                                const std::string& name) {
  // Looks up without inserting, so an unknown name gives null and leaves the map as it was.
  const auto found = all.find(name);
  return found == all.end() ? nullptr : found->second;
}
}  // namespace

TradeManager::TradeManager() {
  // The first entry spells out std::pair so that the bare braces after it can take the same type.
  for (const auto& [term, key] : {std::pair{"Trades/PENDING", "pending"},
                                  {"Trades/ACCEPTED", "accepted"},
                                  {"Trades/INACTIVE", "inactive"}}) {
    categories[key] =
        std::make_shared<CategoryDTO>(CategoryDTO{.Label = TermLookup::Get(term), .Filter = key});
    // The list keeps the order of the loop, and names its filter group by key only; GetFilterData
    // finds the group itself.
    screenCategoriesData.push_back({.Category = key, .Filters = {ORIGIN_FILTER_GROUP}});
  }
  const auto option = [](const char* name, const char* term) {
    return FilterOptionDTO{.Option = Json(name), .OptionLabel = {.English = TermLookup::Get(term)}};
  };
  filters[ORIGIN_FILTER_GROUP] = std::make_shared<FilterDTO>(
      FilterDTO{.FilterKey = ORIGIN_FILTER_GROUP,
                .FilterOptions = {option("sent", "Trades/PENDING_SENT"),
                                  option("received", "Trades/PENDING_RECEIVED")}});

  Listen(GlobalEventDispatcher::Of<UserChanged>(), &TradeManager::OnUserChanged);
  ActivityManager::RegisterCounter(
      ActivityType::Trade, {this, [this](bool refresh, std::stop_token token) {
                              // Without a cached count a refresh is forced, since
                              // GetTradeCountAsync would otherwise just hand back the empty cache.
                              return GetTradeCountAsync(refresh || !cachedTradeCount, std::move(token));
                            }});
}

void TradeManager::OnUserChanged(const UserChanged&) {
  cachedTradeCount.reset();
  // Trades that the new user had accepted before now are old news, and must not be announced as
  // fresh swaps.
  answersKnownUntil = DateTimeUtility::UtcNow();
  // The fresh source is in place before the old one is stopped, so whatever runs in answer to the
  // stop already finds the new user's source.
  std::exchange(ofThisUser, {}).request_stop();
}

// ---- Trades

Task<std::optional<TradeService::Trades>> TradeManager::GetTradesAsync(TradeInfoRequest request) {
  auto trades = co_await TradeService::Instance()->GetTradesAsync(std::move(request));
  // A failed fetch leaves the mark for known answers where it was, so the next list that comes is
  // still compared with it.
  if (trades) NoticeAnswers(*trades);
  co_return trades;
}

// Others may have accepted trades meanwhile, or the user has without hearing that it was done.
void TradeManager::NoticeAnswers(const TradeService::Trades& trades) {
  std::vector<std::string> cardIds;
  // The new mark is gathered apart, because the loop must compare with the old one. With a mark of
  // 10:00 and accepted trades from 10:05 and 10:03, both count; a mark moved within the loop would
  // drop the second.
  DateTime latest = answersKnownUntil;
  for (const auto& trade : trades) {
    // A date that can't be read becomes the least one, which is never past the mark, so such a
    // trade is skipped.
    const DateTime at = ParseDate(trade->GetModifiedTime()).value_or(DateTime::Least());
    if (trade->GetTradeState() != TradeState::Accepted || at <= answersKnownUntil ||
        trade->GetId() == announcedTradeId)
      continue;
    latest = std::max(latest, at);
    std::ranges::copy(trade->GetCardIds(), std::back_inserter(cardIds));
  }
  answersKnownUntil = latest;
  // All cards found go out in one announcement, so a list with several new swaps refreshes the
  // profile once.
  if (!cardIds.empty()) AnnounceSwap(std::move(cardIds));
}

Task<TradeAnswer> TradeManager::CreateTradeAsync(TradeSide toCollectibleIdsWithCount,
                                                 TradeSide fromCollectibleIdsWithCount, std::string toId,
                                                 std::string comment,
                                                 std::shared_ptr<const TradeModel> former) {
  co_return Notice(co_await TradeService::Instance()->CreateTradeAsync(
      std::move(toCollectibleIdsWithCount), std::move(fromCollectibleIdsWithCount), std::move(toId),
      std::move(comment), std::move(former)));
}

void TradeManager::AnnounceTrade(std::string tradeId, std::vector<std::string> cardIds) {
  // The id is noted before the announcement, so a list fetched in answer to it already passes over
  // this trade.
  announcedTradeId = std::move(tradeId);
  AnnounceSwap(std::move(cardIds));
}

// Whatever ends or changes a trade may end that it waits for the user, which the badge counts.
TradeAnswer TradeManager::Notice(TradeAnswer answer) {
  const auto& trade = answer.ChangedTrade;
  if (trade && trade->GetTradeState() == TradeState::Accepted)
    AnnounceTrade(trade->GetId(), trade->GetCardIds());
  // An answer that wasn't done but brings the trade along counts too, as the trade may have
  // changed by other means.
  if (answer.IsDone || trade) ActivityManager::Instance()->RefreshActivity(ActivityType::Trade);
  return answer;
}

Task<TradeAnswer> TradeManager::AcceptTradeAsync(std::string tradeId, std::string tradeStateId,
                                                 std::vector<std::string> cardIds) {
  // The id is copied into the call, not moved, because the announcement below still needs it.
  const TradeAnswer answer =
      co_await TradeService::Instance()->AcceptTradeAsync(tradeId, std::move(tradeStateId));
  // Uses the caller's card ids, so the swap is announced even when the answer carries no changed
  // trade.
  if (answer.IsDone) AnnounceTrade(std::move(tradeId), std::move(cardIds));
  co_return Notice(answer);
}

Task<TradeAnswer> TradeManager::DeclineTradeAsync(std::string tradeId) {
  co_return Notice(co_await TradeService::Instance()->DeclineTradeAsync(std::move(tradeId)));
}

Task<TradeAnswer> TradeManager::CancelTradeAsync(std::string tradeId) {
  co_return Notice(co_await TradeService::Instance()->CancelTradeAsync(std::move(tradeId)));
}

Task<TradeAnswer> TradeManager::UpdateTradeAsync(std::string tradeId, TradeSide toCollectibleIdsWithCount,
                                                 TradeSide fromCollectibleIdsWithCount, std::string toId) {
  co_return Notice(co_await TradeService::Instance()->UpdateTradeAsync(
      std::move(tradeId), std::move(toCollectibleIdsWithCount), std::move(fromCollectibleIdsWithCount),
      std::move(toId)));
}

Task<TradeAnswer> TradeManager::FindOutcomeAsync(std::shared_ptr<const TradeModel> sent) {
  // An outcome that is learned only afterwards goes through the same notice as a direct answer.
  co_return Notice(co_await TradeService::Instance()->FindOutcomeAsync(std::move(sent)));
}

Task<bool> TradeManager::AddTradeCommentAsync(std::string tradeId, std::string comment) {
  // Comments, like values and ratings below, bypass Notice: their answers announce no swap and
  // leave the badge alone.
  return TradeService::Instance()->AddTradeCommentAsync(std::move(tradeId), std::move(comment));
}

Task<float> TradeManager::GetTradeValueAsync(std::string tradeId) {
  return TradeService::Instance()->GetTradeValueAsync(std::move(tradeId));
}

Task<bool> TradeManager::RateTradeAsync(std::string tradeId, int rating) {
  return TradeService::Instance()->RateTradeAsync(std::move(tradeId), rating);
}

Task<std::optional<TradeCommentModel>> TradeManager::GetTradeComments(std::string tradeId) {
  return TradeService::Instance()->GetTradeCommentsAsync(std::move(tradeId));
}

Task<std::optional<int>> TradeManager::GetTradeCountAsync(bool forceRefresh, std::stop_token token) {
  // Gives the cache as it stands, which is none until a count has come for this user.
  if (!forceRefresh) co_return cachedTradeCount;
  // The request ends when either the caller or a change of user asks for it. The link holds the
  // token of the user at the start, even if ofThisUser is replaced during the wait.
  const Linked ending(std::move(token), ofThisUser.get_token());
  const std::optional<int> count = co_await TradeService::Instance()->GetTradeCountOnly(ending.Token());
  // Checked after the wait, so a late count of the former user never gets into the new user's
  // cache. A failure also returns none, but keeps the count cached before.
  if (ending.Token().stop_requested() || !count) co_return std::nullopt;
  // The exchange stores the new count and yields the old one, so the event is raised only on a
  // change. From 3 to 3 nothing is raised; from none to 0 it is, since an empty optional differs
  // from 0.
  if (std::exchange(cachedTradeCount, count) != count)
    ActivityManager::ActivityCountChanged().Raise(ActivityType::Trade, count);
  co_return count;
}

// ---- Partners

Task<TradeService::Listing> TradeManager::GetPartnerListingsAsync(TradePartnerPagedRequest request) {
  return TradeService::Instance()->GetPartnerListingsAsync(std::move(request));
}

Task<TradeService::Listing> TradeManager::GetPartnerListingsAsync(std::string collectibleId,
                                                                  bool isFollowingFilter) {
  return TradeService::Instance()->GetPartnerListingsAsync(std::move(collectibleId), isFollowingFilter);
}

Task<std::optional<ProfileList>> TradeManager::SearchProfiles(std::string search) {
  return ProfileManager::SearchProfiles(ProfileSearchRequest(std::move(search)));
}

// ---- Rules and words

int TradeManager::GetMaxLocalCollectiblesToSelect(bool isBulk, TradeTargetType type) {
  // Differs from the limit for the partner's cards only in a blind trade, where the user's own
  // cards get the limit of a targeted one.
  return GetMaxRemoteCollectiblesToSelect(isBulk, type, MAX_TARGETED_TRADE_COLLECTIBLE_COUNT);
}

int TradeManager::GetMaxRemoteCollectiblesToSelect(bool isBulk, TradeTargetType type) {
  return GetMaxRemoteCollectiblesToSelect(isBulk, type, MAX_BLIND_TRADE_COLLECTIBLE_COUNT);
}

int TradeManager::GetMaxRemoteCollectiblesToSelect(bool isBulk, TradeTargetType type, int blindTradeCount) {
  // Bulk goes before the type: even a listing then allows just one.
  if (isBulk) return 1;
  switch (type) {
    case TradeTargetType::Targeted:
      return MAX_TARGETED_TRADE_COLLECTIBLE_COUNT;
    case TradeTargetType::Blind:
      return blindTradeCount;
    case TradeTargetType::Listing:
      return MAX_TRADE_LISTING_COLLECTIBLE_COUNT;
  }
  // Reached only with a value that has no case above. The 0 returned then lets no card be chosen.
  AppLog::LogError(
      Format("TradeManager.GetMaxCollectiblesToSelect() invalid trade type! type={0}", int(type)));
  return 0;
}

std::string TradeManager::GetStatusText(TradeState status) {
  switch (status) {
    case TradeState::Accepted:
      return TermLookup::Get("Trades/ACCEPTED");
    case TradeState::Canceled:
      return TermLookup::Get("Common/Canceled");
    case TradeState::Declined:
      return TermLookup::Get("Common/Declined");
    case TradeState::Voided:
      return TermLookup::Get("Trades/VOIDED");
    case TradeState::Expired:
      return TermLookup::Get("Common/Expired");
    // Any other state has no words here, and the caller gets an empty text.
    default:
      return {};
  }
}

std::shared_ptr<const CategoryDTO> TradeManager::GetCategoryData(const std::string& categoryName) const {
  return FindIn(categories, categoryName);
}

std::shared_ptr<const FilterDTO> TradeManager::GetFilterData(const std::string& filterName) const {
  return FindIn(filters, filterName);
}
}  // namespace Corvid
