/*
 * Hides what the strategies of all modes show, then hands the draft to the first strategy listed
 * for the requested mode; without a draft, or without an entry for that mode, nothing further
 * happens.
 */
#include "app/trade/partners/TradeController.h"

#include "app/trade/partners/TradeStrategy.h"
#include "engine/scene/ComponentTable.h"

namespace Corvid {
RECORD(TradeController::TradeModeStrategy, FIELD(Mode), FIELD(Strategy))
COMPONENT(TradeController, FIELD(tradeModeStrategies))

void TradeController::Initialize(const InitializationData& data) {
  for (const TradeModeStrategy& each : tradeModeStrategies) each.Strategy.Try(&TradeStrategy::Cleanup);
  if (!data.tradeModel) return;
  for (const TradeModeStrategy& each : tradeModeStrategies)
    if (each.Mode == data.mode) return each.Strategy->Execute(data.tradeModel);
}
}  // namespace Corvid
