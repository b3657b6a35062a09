// The wire records of trades.
#pragma once
#include "app/Corvid.h"
#include "app/collectibles/models/CollectibleDefinitionDTO.h"
#include "app/profile/ProfileData.h"
#include "engine/base/text/DateTime.h"

namespace Corvid {
// One side of a trade: how many of which cards it gives.
struct TradeCollectibleData {
  std::vector<std::string> CollectibleInstanceIds;
  OrderedMap<std::string, int> CollectibleDefinitionCounts;
};

struct TradeCommentData {
  DateTime CreateTime, ModifyTime;
  std::string CommenterId;  // the id of a profile
  std::string Comment;
  bool Flagged = false;
};

struct TradeData {
  std::string Id, TradeStateId, ExpirationTime, ModifyTime;
  std::vector<TradeCommentData> Comments;
  std::string ToId, ToType, FromId, FromType;
  std::vector<CollectibleRecord> CollectibleData;  // the cards of both sides
  std::optional<TradeCollectibleData> ToTradeData, FromTradeData;
  std::optional<ProfileData> OtherUserProfile;
  std::string TradeState, FinalizerId, FinalizerType;
  float Rating = 0, TradeValueIndicator = 0;
};

struct TradeInfoResponseData {
  std::optional<std::vector<TradeData>> tradeData;
};
}  // namespace Corvid
