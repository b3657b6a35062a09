/*
 * Asks for a comment through popups and posts it, as two separate steps that the caller joins with
 * its submit callback.
 */
#include "app/trade/comments/TradeCommenting.h"

#include "app/account/AuthorizationManager.h"
#include "app/core/text/TermLookup.h"
#include "app/services/AnalyticsManager.h"
#include "app/trade/TradeManager.h"
#include "app/ui/loading/LoadingLease.h"
#include "app/ui/popups/PopupManager.h"

namespace Corvid {
void AskForTradeComment(std::string start, std::function<void(const std::string&)> submit) {
  // Holds its own copies of start and submit, because the guidelines popup may run it after this
  // function has returned.
  const auto write = [start = std::move(start), submit = std::move(submit)] {
    PopupManager::Instance()->InstantiateCommentEntry(TermLookup::Get("Trades/PLUS_TRADE_POST"), submit, {},
                                                      start);
  };
  if (AuthorizationManager::Instance()->HasWarnedCommentRules()) return write();
  PopupManager::Instance()->InstantiateCommunityGuidelinesPopup(write);
}

Task<bool> PostTradeComment(TradeCommentModel trade, std::string comment, std::string areCommentsMinimized) {
  // An unsent trade skips the server and still yields true, so that the caller adds the comment to
  // its own model. A failed post returns before the event is tracked.
  if (!trade.IsNewTrade) {
    const LoadingLease loading;
    if (!co_await TradeManager::Instance()->AddTradeCommentAsync(trade.TradeId, std::move(comment)))
      co_return false;
  }
  AnalyticsManager::TrackEvent(AnalyticsConstants::TRADETABLE_POST_COMMENT,
                               {AnalyticsConstants::TRADE_ID, trade.TradeId,
                                AnalyticsConstants::COMMENTS_MINIMIZED, areCommentsMinimized});
  co_return true;
}
}  // namespace Corvid
