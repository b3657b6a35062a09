// TradeCommentModel: what two collectors have said about a trade, oldest first. Copied by value.
#pragma once
#include "app/trade/TradeData.h"

namespace Corvid {
struct TradeCommentModel {
  std::vector<Corvid::TradeCommentData> TradeCommentData;
  std::string OtherUserId, TradeId;
  bool IsNewTrade = true;  // a trade that wasn't sent yet keeps a single comment, which goes with it

  // Without the comments that were reported.
  static TradeCommentModel Of(const TradeData& record, std::string otherUserId);
  bool MostRecentCommentFromMe() const;
  // Adds a comment of the signed-in user. A trade that wasn't sent yet has only one: the new one takes its
  // place.
  void Add(std::string comment);
};
}  // namespace Corvid
