/*
 * Lets the user begin a new offer by choosing a card or a partner first, after picking the trading
 * mode. The view raises events for its buttons, and the controller keeps the mode in isBulk and
 * hands it back to the view to be drawn. Either way on goes through OpenEditor, which puts the
 * current mode into a new draft.
 */
#include "app/trade/list/TradesMenu.h"

#include "app/core/config/FeatureStateSettings.h"
#include "app/profile/ProfileManager.h"
#include "app/routes/LayoutDefinitions.h"
#include "app/trade/TradeInitializationData.h"
#include "app/trade/TradeModel.h"
#include "app/ui/navigation/Navigator.h"
#include "engine/scene/ComponentTable.h"
#include "engine/ui/controls/Button.h"

namespace Corvid {
COMPONENT(TradesMenuScreenView, FIELD(specificCollectibleButton), FIELD(tradePartnerButton),
          FIELD(openTradingButton), FIELD(bulkTradingButton), FIELD(openTradingSelectionIndicator),
          FIELD(bulkTradingSelectionIndicator), FIELD(tradeTypeMenuRoot))
COMPONENT(TradesMenuScreenController, FIELD(tradesMenuScreenView))

static FeatureState GetBulkTradingState() {
  return FeatureStateSettings::GetFeatureState(FeatureStateSettings::FEATURE_KEY_BULK_TRADING,
                                               FeatureState::On);
}

void TradesMenuScreenView::OnCreated() {
  specificCollectibleButton->Clicked.Add(this, [this] { SpecificCollectibleSelected.Raise(); });
  tradePartnerButton->Clicked.Add(this, [this] { TradePartnerSelected.Raise(); });
  openTradingButton->Clicked.Add(this, [this] { PartnerTradingModeSelected.Raise(false); });
  bulkTradingButton->Clicked.Add(this, [this] { PartnerTradingModeSelected.Raise(true); });
  // The mode menu disappears only when the feature is Off. In a state that is neither Off nor On
  // it stays visible, while SetTradingMode keeps the bulk button disabled.
  tradeTypeMenuRoot.Show(GetBulkTradingState() != FeatureState::Off);
}

// The mode that is chosen can't be chosen again.
void TradesMenuScreenView::SetTradingMode(bool isBulk) {
  openTradingButton->SetInteractable(isBulk);
  // With open trading chosen and the feature On, the open button is disabled and the bulk button
  // enabled. Once bulk is chosen, the two swap.
  bulkTradingButton->SetInteractable(!isBulk && GetBulkTradingState() == FeatureState::On);
  openTradingSelectionIndicator.Show(!isBulk);
  bulkTradingSelectionIndicator.Show(isBulk);
}

void TradesMenuScreenController::OnCreated() {
  using Self = TradesMenuScreenController;
  Listen(tradesMenuScreenView->SpecificCollectibleSelected, &Self::OnSpecificCollectible);
  Listen(tradesMenuScreenView->TradePartnerSelected, &Self::OnTradePartner);
  Listen(tradesMenuScreenView->PartnerTradingModeSelected, &Self::OnTradingMode);
}

void TradesMenuScreenController::OnTradingMode(bool bulk) {
  isBulk = bulk;
  tradesMenuScreenView->SetTradingMode(isBulk);
}

// The draft begins as Blind in both modes, because no partner is known yet; the mode tells the
// editor where to start. A new draft is made on each call, so nothing is carried over from an
// earlier attempt.
void TradesMenuScreenController::OpenEditor(TradeMode mode) const {
  const auto draft = std::make_shared<TradeModel>(ModifiableTradeInfo{
      .Type = TradeTargetType::Blind, .IsBulk = isBulk, .FromId = ProfileManager::GetCurrentId()});
  Navigator::Open(LayoutDefinitions::GetTradeScreen(mode, TradeControllerInitializationData{draft, mode},
                                                    DisplayMode::Hidden, "Common/Back",
                                                    mode == TradeMode::Open));
}
}  // namespace Corvid
