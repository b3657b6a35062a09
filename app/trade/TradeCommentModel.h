// TradeCommentModel: what two collectors have said about a trade, oldest first. Copied by value.
#pragma once
#include "app/trade/TradeData.h"

namespace Corvid {
struct TradeCommentModel {
  std::vector<Corvid::TradeCommentData> TradeCommentData;
  std::string OtherUserId, TradeId;
  bool IsNewTrade = true;  // not sent yet: it keeps a single comment, which goes with it

  // Without the comments that were reported.
  static TradeCommentModel Of(const TradeData& record, std::string otherUserId);
  bool MostRecentCommentFromMe() const;
  // The signed-in user's. On a trade that wasn't sent it takes the former one's place.
  void Add(std::string comment);
};
}  // namespace Corvid
