// TradeManager: what screens and other features ask of trading. Of a failure the user has been told, and the
// answer is none, or false.
#pragma once
#include "app/core/startup/IStartupSystemAsync.h"
#include "app/profile/ProfileList.h"
#include "app/trade/TradeService.h"

namespace Corvid {
struct CategoryDTO;
struct FilterDTO;
struct ScreenCategoryDTO;
struct UserChanged;

class TradeManager : public StartupSingleton<TradeManager>, public IStartupSystemAsync {
 public:
  static constexpr int MAX_TARGETED_TRADE_COLLECTIBLE_COUNT = 9, MAX_BLIND_TRADE_COLLECTIBLE_COUNT = 1,
                       MAX_TRADE_LISTING_COLLECTIBLE_COUNT = 3;
  static constexpr int TRADE_DEFAULT_EXPIRATION_HOURS = 24;
  static constexpr char ORIGIN_FILTER_GROUP[] = "origin";

  TradeManager();
  Task<bool> StartupAsync() override { co_return true; }

  // ---- Trades

  Task<std::optional<TradeService::Trades>> GetTradesAsync(TradeInfoRequest request);
  Task<TradeAnswer> CreateTradeAsync(TradeSide toCollectibleIdsWithCount,
                                     TradeSide fromCollectibleIdsWithCount, std::string toId,
                                     std::string comment, std::shared_ptr<const TradeModel> former = {});
  // Accepts an offer, and tells the app which cards have changed hands.
  Task<TradeAnswer> AcceptTradeAsync(std::string tradeId, std::string tradeStateId,
                                     std::vector<std::string> cardIds);
  Task<TradeAnswer> DeclineTradeAsync(std::string tradeId);
  Task<TradeAnswer> CancelTradeAsync(std::string tradeId);
  Task<TradeAnswer> UpdateTradeAsync(std::string tradeId, TradeSide toCollectibleIdsWithCount,
                                     TradeSide fromCollectibleIdsWithCount, std::string toId);
  Task<TradeAnswer> FindOutcomeAsync(std::shared_ptr<const TradeModel> sent);
  static void NoticeSeen(const TradeModel& trade) { TradeService::Instance()->NoticeSeen(trade); }
  Task<bool> AddTradeCommentAsync(std::string tradeId, std::string comment);
  Task<float> GetTradeValueAsync(std::string tradeId);
  Task<bool> RateTradeAsync(std::string tradeId, int rating);
  Task<std::optional<TradeCommentModel>> GetTradeComments(std::string tradeId);
  // How many offers wait for the user's answer. Unset before the first refresh.
  Task<std::optional<int>> GetTradeCountAsync(bool forceRefresh, std::stop_token token = {});

  // ---- Partners

  Task<TradeService::Listing> GetPartnerListingsAsync(TradePartnerPagedRequest request);
  Task<TradeService::Listing> GetPartnerListingsAsync(std::string collectibleId, bool isFollowingFilter);
  static Task<std::optional<ProfileList>> SearchProfiles(std::string search);

  // ---- Rules and words

  // How many cards the user's own side of a trade may hold, and the other collector's.
  static int GetMaxLocalCollectiblesToSelect(bool isBulk, TradeTargetType type);
  static int GetMaxRemoteCollectiblesToSelect(bool isBulk, TradeTargetType type);
  static int GetMaxRemoteCollectiblesToSelect(bool isBulk, TradeTargetType type, int blindTradeCount);
  // How a trade has ended, in words. Empty while it goes on.
  static std::string GetStatusText(TradeState status);

  // Nothing reads these yet: the screen's own filters are in TradeScreenController::LoadFilters.
  std::shared_ptr<const CategoryDTO> GetCategoryData(const std::string& categoryName) const;
  std::shared_ptr<const FilterDTO> GetFilterData(const std::string& filterName) const;
  const std::vector<ScreenCategoryDTO>& GetScreenCategoryData() const { return screenCategoriesData; }

 private:
  void OnUserChanged(const UserChanged& event);
  void NoticeAnswers(const TradeService::Trades& trades);
  TradeAnswer Notice(TradeAnswer answer);
  void AnnounceTrade(std::string tradeId, std::vector<std::string> cardIds);

  std::optional<int> cachedTradeCount;
  DateTime answersKnownUntil;
  std::string announcedTradeId;  // the last trade whose swap was announced by itself
  std::stop_source ofThisUser;
  OrderedMap<std::string, std::shared_ptr<const CategoryDTO>> categories;
  OrderedMap<std::string, std::shared_ptr<const FilterDTO>> filters;
  std::vector<ScreenCategoryDTO> screenCategoriesData;
};
}  // namespace Corvid
