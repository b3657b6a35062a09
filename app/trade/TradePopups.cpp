// TradePopups: the calls of PopupManager that belong to trades.
#include "app/trade/comments/CommentHistoryPopup.h"
#include "app/trade/detail/RateTradePopup.h"
#include "app/ui/lists/scroll/RecycleScrollView.h"
#include "app/ui/popups/PopupOpening.h"

namespace Corvid {
Ref<RateTradePopup> PopupManager::InstantiateRateTradePopUp(const std::string& tradeId,
                                                            PopupCallback onDone) {
  return Open<RateTradePopup>(rateTradePopup, tradeId, std::move(onDone));
}

Ref<CommentHistoryPopupController> PopupManager::InstantiateCommentHistory(
    TradeCommentModel comments, std::function<void(const TradeCommentModel&)> onClose) {
  return Open<CommentHistoryPopupController>(commentHistoryPopup, std::move(comments), std::move(onClose));
}

Ref<RecycleScrollView> PopupManager::GetCommentHistoryPopupScrollView() const {
  const auto popup = canvas->GetBelow<CommentHistoryPopupController>();
  return popup ? popup->GetScrollRectFromView() : nullptr;
}
}  // namespace Corvid
