/*
 * Leads the user through the steps of an offer, with selectionMode as the current step and
 * activeTradeModel as the draft that the steps fill in. Enter hides all the step views and shows
 * the one that belongs to the mode. A table reports its selection to OnSelectionChanged, and Next
 * or the table's own accept event passes it to OnAccept, which writes it to the draft and moves
 * on. The partner list writes to the same draft itself and then reports through OnPartner.
 */
#include "app/trade/partners/BlindTradeController.h"

#include "app/core/config/ConfigManager.h"
#include "app/core/log/AppLog.h"
#include "app/core/text/TermLookup.h"
#include "app/profile/ProfileManager.h"
#include "app/services/AnalyticsManager.h"
#include "app/trade/TradeManager.h"
#include "app/trade/TradeModel.h"
#include "app/trade/detail/TradeSideTableController.h"
#include "app/trade/partners/PartnerListing.h"
#include "app/trade/partners/TradeStrategy.h"
#include "app/ui/lists/widgets/NavigationPanel.h"
#include "app/ui/navigation/Navigator.h"
#include "app/ui/popups/Ask.h"
#include "engine/scene/ComponentTable.h"
#include "engine/ui/Canvas.h"

namespace Corvid {
COMPONENT(BlindTradeController, FIELD(tradeTable1), FIELD(tradeTable2), FIELD(partnerListingController),
          FIELD(navigationPanelController), FIELD(canvas), METHOD(Close))

// Without this step the cards to give are chosen with the offer itself.
static bool HasOfferStep() {
  return ConfigManager::Get(ConfigSection::Config, "ShowCollectibleToTradeBlindTradeStep", false);
}

void BlindTradeController::OnCreated() {
  using Self = BlindTradeController;
  Listen(partnerListingController->OnPartnerSelected, &Self::OnPartner);
  Listen(navigationPanelController->Back, &Self::OnBack);
  Listen(navigationPanelController->Close, &Self::Close);
  Listen(navigationPanelController->Next, &Self::OnNext);
  navigationPanelController->SetDotCount(HasOfferStep() ? 3 : 2);
  OnSelectionChanged({});
  // Both tables share these handlers, which tell the steps apart by selectionMode and not by the
  // sender.
  for (const auto& table : {tradeTable1, tradeTable2}) {
    Listen(table->OnCollectiblesUpdated, &Self::OnSelectionChanged);
    Listen(table->OnAcceptSelection, &Self::OnAccept);
    Listen(table->OnCancelSelection, &Self::OnBack);
  }
}

void BlindTradeController::Initialize(const BlindTradeInitializationData& data) {
  if (!data.tradeModel) return AppLog::LogError("Invalid trade detail initialization data!");
  // Works on its own model object, so the steps don't write to the one that was passed in.
  activeTradeModel = std::make_shared<TradeModel>(*data.tradeModel);
  const ModifiableTradeInfo& begun = activeTradeModel->TradeInfo;
  selectedCollectibles = begun.ToCollectibles;
  // Resumes at the step that the draft has reached: cards to give lead to CollectibleToTrade,
  // wanted cards alone lead to Trade, and an empty draft starts at CollectibleYouWant.
  Enter(!begun.FromCollectibles.empty() ? SelectionMode::CollectibleToTrade
        : !begun.ToCollectibles.empty() ? SelectionMode::Trade
                                        : SelectionMode::CollectibleYouWant);
}

// ---- The steps

void BlindTradeController::Enter(SelectionMode mode) {
  selectionMode = mode;
  tradeTable1->Hide();
  tradeTable2->Hide();
  partnerListingController->Hide();
  navigationPanelController->SetBackButtonText(
      TermLookup::Get(mode == SelectionMode::CollectibleYouWant ? "Common/Cancel" : "Common/Back"));
  // The enum value is the index of the dot: 0 for the wanted card, 1 for the partner, 2 for the
  // cards to give. Reordering SelectionMode would move the dots.
  navigationPanelController->ShowDotAtIndex(int(mode));
  // The next button begins switched off: partners are chosen by a tap.
  navigationPanelController->HandleNextButtonEnabledLogic(false);
  switch (mode) {
    case SelectionMode::CollectibleYouWant:
      return ShowTable(tradeTable1);
    case SelectionMode::Trade:
      return partnerListingController->Initialize(activeTradeModel);
    case SelectionMode::CollectibleToTrade:
      return ShowTable(tradeTable2);
  }
}

void BlindTradeController::ShowTable(const Ref<TradeSideTableController>& table) {
  ModifiableTradeInfo& trade = activeTradeModel->TradeInfo;
  const bool isWanted = table == tradeTable1;
  // Has to come before the limit is worked out, which depends on the type. Going back to the
  // wanted card turns a Targeted draft into a Blind one again.
  trade.Type = isWanted ? TradeTargetType::Blind : TradeTargetType::Targeted;
  const int most =
      isWanted ? TradeManager::GetMaxRemoteCollectiblesToSelect(trade.IsBulk, trade.Type) : MAX_SLOT_COUNT;
  table->Initialize({isWanted ? trade.ToCollectibles : trade.FromCollectibles, ProfileManager::GetCurrent(),
                     isWanted ? nullptr : trade.OtherProfile, most},
                    *activeTradeModel, true, isWanted ? "" : TradeSideTableController::HORIZONTAL_SLOT_VIEW,
                    isWanted);
  table->AllowButtonsRootVisibility(false);
  // Enter has just switched Next off. Passing in the cards that the draft already holds switches
  // it on again, so a user who comes back to a filled step can go straight on.
  OnSelectionChanged(isWanted ? trade.ToCollectibles : trade.FromCollectibles);
}

void BlindTradeController::OnSelectionChanged(const CardCounts& cards) {
  selectedCollectibles = cards;
  navigationPanelController->HandleNextButtonEnabledLogic(!cards.empty());
}

void BlindTradeController::OnNext() {
  // Hands over a copy, because OnAccept takes a reference and selectedCollectibles is overwritten
  // whenever the selection changes.
  OnAccept(CardCounts(selectedCollectibles));
}

// Stores the cards before moving on, since the partner step searches by ToCollectibles. In the
// partner step itself the call does nothing, as that step ends through OnPartner.
void BlindTradeController::OnAccept(const CardCounts& cards) {
  if (selectionMode == SelectionMode::CollectibleYouWant) {
    activeTradeModel->TradeInfo.ToCollectibles = cards;
    Enter(SelectionMode::Trade);
    AnalyticsManager::TrackEvent(AnalyticsConstants::BLINDTRADE_FIND_USER_BUTTON_SELECT);
  } else if (selectionMode == SelectionMode::CollectibleToTrade) {
    activeTradeModel->TradeInfo.FromCollectibles = cards;
    OpenDraft(activeTradeModel);
  }
}

void BlindTradeController::OnPartner() {
  if (HasOfferStep())
    Enter(SelectionMode::CollectibleToTrade);
  else
    OpenDraft(activeTradeModel);
}

// ---- Ways out

void BlindTradeController::OnBack() {
  if (selectionMode == SelectionMode::CollectibleToTrade) return Enter(SelectionMode::Trade);
  if (selectionMode == SelectionMode::Trade) return Enter(SelectionMode::CollectibleYouWant);
  Navigator::LeaveScreen(canvas);
}

// An answer other than Confirmed leaves the user at the current step with the draft untouched.
Task<> BlindTradeController::Close() {
  const PopupAnswer answer = co_await Ask(PopupData{.message = TermLookup::Get("Trades/ABOUT_TO_CANCEL"),
                                                    .confirmText = TermLookup::Get("Common/Yes"),
                                                    .cancelText = TermLookup::Get("Common/No")});
  if (answer == PopupAnswer::Confirmed) Navigator::LeaveScreen(canvas);
}
}  // namespace Corvid
