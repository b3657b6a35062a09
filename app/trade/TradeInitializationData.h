// With what the screens of a single trade are opened.
#pragma once
#include "app/Corvid.h"
#include "app/trade/TradeMode.h"

namespace Corvid {
class TradeModel;

struct TradeDetailInitializationData {
  std::shared_ptr<Corvid::TradeModel> TradeModel;
  bool NavigateBackToMainTradeScreenWhenTradeComplete = false;
  bool ShowTradingMenu = false;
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
