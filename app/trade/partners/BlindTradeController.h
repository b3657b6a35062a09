// BlindTradeController: the way to an offer in three steps: the card that is wanted, a collector who owns it
// and, where the settings ask for it here, one's own cards.
#pragma once
#include "app/collectibles/models/CardCounts.h"
#include "app/trade/TradeInitializationData.h"
#include "app/ui/navigation/IInitializer.h"
#include "engine/scene/Component.h"

namespace Corvid {
class NavigationPanelController;
class PartnerListingController;
class TradeSideTableController;

class BlindTradeController final : public Component, public ITypedInitializer<BlindTradeInitializationData> {
 public:
  void Initialize(const BlindTradeInitializationData& data) override;
  Task<> Close();

  void OnCreated() override;

 private:
  static constexpr int MAX_SLOT_COUNT = 9;
  enum class SelectionMode { CollectibleYouWant, Trade, CollectibleToTrade };  // in the order of the steps

  void Enter(SelectionMode mode);
  void ShowTable(const Ref<TradeSideTableController>& table);
  void OnSelectionChanged(const CardCounts& cards);
  void OnNext();
  void OnAccept(const CardCounts& cards);
  void OnBack();
  void OnPartner();

  Ref<TradeSideTableController> tradeTable1, tradeTable2;  // the card that is wanted, and those to give
  Ref<PartnerListingController> partnerListingController;
  Ref<NavigationPanelController> navigationPanelController;
  Ref<Canvas> canvas;

  std::shared_ptr<TradeModel> activeTradeModel;
  SelectionMode selectionMode = SelectionMode::CollectibleYouWant;
  CardCounts selectedCollectibles;
};
}  // namespace Corvid
