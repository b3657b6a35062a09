#include "app/trade/TradeModel.h"

#include <algorithm>

#include "app/collectibles/binder/CollectibleLists.h"
#include "app/collectibles/models/CollectibleModel.h"
#include "app/core/config/GameConfig.h"
#include "app/core/time/DateTimeUtility.h"
#include "app/profile/ProfileManager.h"
#include "app/trade/TradeService.h"
#include "engine/base/SortStably.h"
#include "engine/base/text/DateText.h"

namespace Corvid {
namespace {
const std::string NO_TEXT;

// A side's cards stand in the order in which they are shown. Those that the record lacks are left out.
CardCounts SideOf(const TradeData& record, const std::optional<TradeCollectibleData>& side) {
  if (!side) return {};
  CollectibleModels cards;
  for (const auto& [id, count] : side->CollectibleDefinitionCounts) {
    const auto card =
        std::ranges::find_if(record.CollectibleData, [&](const auto& one) { return one && one->Id == id; });
    if (card != record.CollectibleData.end())
      cards.push_back(std::make_shared<CollectibleModel>(*card, ProfileManager::GetCurrentId()));
  }
  SortStably(cards, CollectibleModel::ComparerByParallelAwardsFirst());
  CardCounts counts;
  for (const auto& card : cards) counts.Set(card, side->CollectibleDefinitionCounts.at(card->GetId()));
  return counts;
}

bool IsBulkOffer(const TradeData& record) {
  if (!GameConfig::HasTradeImprovementsFor(GameConfig::GetBundle()) || !record.ToTradeData ||
      !record.FromTradeData)
    return false;
  const auto &wanted = record.ToTradeData->CollectibleDefinitionCounts,
             &given = record.FromTradeData->CollectibleDefinitionCounts;
  return wanted.size() == 1 && given.size() == 1 && (wanted.begin()->second > 1 || given.begin()->second > 1);
}

}  // namespace

// ---- Comments

TradeCommentModel TradeCommentModel::Of(const TradeData& record, std::string otherUserId) {
  TradeCommentModel comments{.TradeCommentData = record.Comments,
                             .OtherUserId = std::move(otherUserId),
                             .TradeId = record.Id,
                             .IsNewTrade = false};
  std::erase_if(comments.TradeCommentData, &::Corvid::TradeCommentData::Flagged);
  return comments;
}

bool TradeCommentModel::MostRecentCommentFromMe() const {
  return !TradeCommentData.empty() && TradeCommentData.back().CommenterId == ProfileManager::GetCurrentId();
}

void TradeCommentModel::Add(std::string comment) {
  if (IsNewTrade) TradeCommentData.clear();
  TradeCommentData.push_back({.CreateTime = DateTimeUtility::UtcNow(),
                              .CommenterId = ProfileManager::GetCurrentId(),
                              .Comment = std::move(comment)});
}

// ---- Trades

TradeModel::TradeModel(TradeData record) {
  const auto known = TradeService::TradeStateDict.find(record.TradeState);
  state = known == TradeService::TradeStateDict.end() ? TradeState::Pending : known->second;
  end = ParseDate(record.ExpirationTime);
  TradeInfo = {.Type = record.ToId.empty() ? TradeTargetType::Listing : TradeTargetType::Targeted,
               .IsBulk = IsBulkOffer(record),
               .ToCollectibles = SideOf(record, record.ToTradeData),
               .FromCollectibles = SideOf(record, record.FromTradeData),
               .ToId = record.ToId,
               .FromId = record.FromId,
               .OtherProfile = ProfileManager::CreateProfile(record.OtherUserProfile),
               .CommentModel =
                   TradeCommentModel::Of(record, record.OtherUserProfile ? record.OtherUserProfile->Id : "")};
  tradeData = std::make_shared<TradeData>(std::move(record));
}

std::shared_ptr<TradeModel> TradeModel::DraftFor(std::shared_ptr<ProfileModel> partner, CardCounts wanted) {
  return std::make_shared<TradeModel>(ModifiableTradeInfo{.ToCollectibles = std::move(wanted),
                                                          .ToId = partner->GetId(),
                                                          .FromId = ProfileManager::GetCurrentId(),
                                                          .OtherProfile = partner});
}

const std::string& TradeModel::GetId() const {
  return tradeData ? tradeData->Id : NO_TEXT;
}

const std::string& TradeModel::GetTradeStateId() const {
  return tradeData ? tradeData->TradeStateId : NO_TEXT;
}

const std::string& TradeModel::GetExpirationTime() const {
  return tradeData ? tradeData->ExpirationTime : NO_TEXT;
}

const std::string& TradeModel::GetModifiedTime() const {
  return tradeData ? tradeData->ModifyTime : NO_TEXT;
}

TradeState TradeModel::GetTradeState() const {
  const bool hasEnd = end && *end != DateTime::Least();
  return state == TradeState::Pending && hasEnd && *end <= DateTimeUtility::UtcNow() ? TradeState::Expired
                                                                                     : state;
}

bool TradeModel::IsFromMe() const {
  return !TradeInfo.FromId.empty() && TradeInfo.FromId == ProfileManager::GetCurrentId();
}

const CardCounts& TradeModel::GetMyCollectibles() const {
  return IsFromMe() ? TradeInfo.FromCollectibles : TradeInfo.ToCollectibles;
}

const CardCounts& TradeModel::GetOtherCollectibles() const {
  return IsFromMe() ? TradeInfo.ToCollectibles : TradeInfo.FromCollectibles;
}

void TradeModel::SetMyCollectibles(CardCounts cards) {
  (IsFromMe() ? TradeInfo.FromCollectibles : TradeInfo.ToCollectibles) = std::move(cards);
}

void TradeModel::SetOtherCollectibles(CardCounts cards) {
  (IsFromMe() ? TradeInfo.ToCollectibles : TradeInfo.FromCollectibles) = std::move(cards);
}

std::vector<std::string> TradeModel::GetCardIds() const {
  std::vector<std::string> ids = TradeInfo.FromCollectibles.GetIds();
  std::ranges::copy(TradeInfo.ToCollectibles.GetIds(), std::back_inserter(ids));
  return ids;
}

bool TradeModel::HasCards() const {
  return !TradeInfo.FromCollectibles.empty() && !TradeInfo.ToCollectibles.empty();
}

bool TradeModel::IsInactive() const {
  using enum TradeState;
  const Corvid::TradeState now = GetTradeState();
  return now == Canceled || now == Declined || now == Expired || now == Voided;
}
}  // namespace Corvid
