// TradeController: the screen on which an offer without a partner begins. It leaves that to the strategy of
// the mode in which it was opened.
#pragma once
#include "app/trade/TradeInitializationData.h"
#include "app/ui/navigation/IInitializer.h"
#include "engine/scene/Component.h"

namespace Corvid {
class TradeStrategy;

class TradeController final : public Component, public ITypedInitializer<TradeControllerInitializationData> {
 public:
  using TradeMode = Corvid::TradeMode;
  using InitializationData = TradeControllerInitializationData;
  struct TradeModeStrategy {
    TradeMode Mode = TradeMode::Blind;
    Ref<TradeStrategy> Strategy;
  };

  void Initialize(const InitializationData& data) override;

 private:
  std::vector<TradeModeStrategy> tradeModeStrategies;
};
}  // namespace Corvid
