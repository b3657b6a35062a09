/*
 * Binds the members of the trade records to their keys on the wire.
 */
#include "app/trade/TradeData.h"

#include "engine/base/records/FieldList.h"

namespace Corvid {
// The quoted keys must match the wire, while the member names are free: CollectibleData is bound
// to "binder_definitions" and TradeValueIndicator to "tvi". Whoever renames a member changes the
// first argument here and leaves the key as it is.
RECORD(TradeCollectibleData, FIELD(CollectibleInstanceIds, "instance_ids"),
       FIELD(CollectibleDefinitionCounts, "definition_ids"))
RECORD(TradeCommentData, FIELD(CreateTime, "created_at"), FIELD(ModifyTime, "modified_at"),
       FIELD(CommenterId, "commenter"), FIELD(Comment, "comment"), FIELD(Flagged, "flagged"))
RECORD(TradeData, FIELD(Id, "id"), FIELD(TradeStateId, "trade_state_id"), FIELD(ExpirationTime, "expires_at"),
       FIELD(ModifyTime, "modified_at"), FIELD(Comments, "comments"), FIELD(ToId, "to_id"),
       FIELD(ToType, "to_type"), FIELD(FromId, "from_id"), FIELD(FromType, "from_type"),
       FIELD(CollectibleData, "binder_definitions"), FIELD(ToTradeData, "to_collectibles"),
       FIELD(FromTradeData, "from_collectibles"), FIELD(OtherUserProfile, "other_profile"),
       FIELD(TradeState, "trade_state"), FIELD(FinalizerId, "finalized_by"),
       FIELD(FinalizerType, "finalized_by_type"), FIELD(Rating, "rating"), FIELD(TradeValueIndicator, "tvi"))
RECORD(TradeInfoResponseData, FIELD(tradeData, "trades"))
}  // namespace Corvid
