// With what the screens of a single trade are opened.
#pragma once
#include "app/Corvid.h"
#include "app/trade/TradeData.h"
#include "app/trade/TradeMode.h"

namespace Corvid {
class TradeModel;

struct TradeDetailInitializationData {
  std::shared_ptr<Corvid::TradeModel> TradeModel;
  // After it was sent. Otherwise the screen before comes back.
  bool NavigateBackToMainTradeScreenWhenTradeComplete = false;
  // What a post said from which the trade was begun. It is shown, not sent.
  std::optional<TradeCommentData> PostComment;
  bool ShowTradingMenu = false;  // offers the choice between several cards and copies of one
};

// The editor of an offer without a partner: in editions with the improved trade flow, and in the others.
struct TradeControllerInitializationData {
  std::shared_ptr<TradeModel> tradeModel;
  TradeMode mode = TradeMode::Blind;
};
struct BlindTradeInitializationData {
  std::shared_ptr<TradeModel> tradeModel;
};
}  // namespace Corvid
