// TradesMenuScreenController: where a new offer begins: with a card or with a partner, for several cards or
// for copies of a single one.
#pragma once
#include "app/trade/TradeMode.h"
#include "app/ui/navigation/IInitializer.h"
#include "engine/scene/Component.h"

namespace Corvid {
class TradesMenuScreenView final : public Component {
 public:
  Engine::Event<> SpecificCollectibleSelected, TradePartnerSelected;
  Engine::Event<bool> PartnerTradingModeSelected;  // true for a trade in copies of a single card

  void SetTradingMode(bool isBulk);

  void OnCreated() override;

 private:
  Ref<Button> specificCollectibleButton, tradePartnerButton, openTradingButton, bulkTradingButton;
  Ref<SceneObject> openTradingSelectionIndicator, bulkTradingSelectionIndicator, tradeTypeMenuRoot;
};

class TradesMenuScreenController final : public Component, public IInitializer {
 public:
  void Initialize(const std::any&) override { tradesMenuScreenView->SetTradingMode(isBulk); }

  void OnCreated() override;

 private:
  void OnTradingMode(bool bulk);
  void OnSpecificCollectible() { OpenEditor(TradeMode::Blind); }
  void OnTradePartner() { OpenEditor(TradeMode::Open); }
  void OpenEditor(TradeMode mode) const;

  Ref<TradesMenuScreenView> tradesMenuScreenView;

  bool isBulk = false;
};
}  // namespace Corvid
