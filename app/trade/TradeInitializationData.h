// With what the screens of a single trade are opened.
#pragma once
#include "app/Corvid.h"
#include "app/trade/TradeData.h"
#include "app/trade/TradeMode.h"

namespace Corvid {
class TradeModel;

struct TradeDetailInitializationData {
  std::shared_ptr<Corvid::TradeModel> TradeModel;
  // Whether the trades come up once the offer was sent. Otherwise the user is back on the screen before it.
  bool NavigateBackToMainTradeScreenWhenTradeComplete = false;
  // The words of the post from which the trade was begun. They are shown with it, not sent.
  std::optional<TradeCommentData> PostComment;
  bool ShowTradingMenu = false;  // the user chooses between several cards and copies of one
};

// Both open the editor of an offer without a partner: the first one in editions with the improved trade
// flow, and the second in all others.
struct TradeControllerInitializationData {
  std::shared_ptr<TradeModel> tradeModel;
  TradeMode mode = TradeMode::Blind;
};
struct BlindTradeInitializationData {
  std::shared_ptr<TradeModel> tradeModel;
};
}  // namespace Corvid
