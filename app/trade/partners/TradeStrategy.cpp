/*
 * Leads a draft without a partner to the trade's screen along one of two paths. Both ask for a
 * partner with a request whose OnSelected writes the chosen profile into activeTradeModel and
 * opens the draft. The open path shows that request at once. The blind path is a small state
 * machine: Enter hides the panels and shows what the new state needs, and the pickers' accept and
 * cancel events move it on. Execute has to come first, since Enter and OnPartner dereference
 * activeTradeModel.
 */
#include "app/trade/partners/TradeStrategy.h"

#include "app/collectibles/models/CollectibleModel.h"
#include "app/profile/ProfileManager.h"
#include "app/profile/collectors/ProfileFollowController.h"
#include "app/routes/LayoutDefinitions.h"
#include "app/services/AnalyticsManager.h"
#include "app/trade/TradeInitializationData.h"
#include "app/trade/TradeManager.h"
#include "app/trade/TradeModel.h"
#include "app/trade/detail/TradeSideTableController.h"
#include "app/ui/navigation/Navigator.h"
#include "engine/scene/ComponentTable.h"
#include "engine/ui/Canvas.h"

namespace Corvid {
COMPONENT(TradeStrategy, FIELD(profileFollowController))
COMPONENT(OpenTradeStrategy, BASE(TradeStrategy))
COMPONENT(BlindTradeStrategy, FIELD(tradeTable1), FIELD(tradeTable2), BASE(TradeStrategy))

void OpenDraft(std::shared_ptr<TradeModel> draft) {
  Navigator::Open(LayoutDefinitions::GetLocalUserTradeDetailScreen(
      TradeDetailInitializationData{.TradeModel = std::move(draft),
                                    .NavigateBackToMainTradeScreenWhenTradeComplete = true,
                                    .ShowTradingMenu = true}));
}

// ---- What both have in common

void TradeStrategy::OnCreated() {
  Check(profileFollowController, "profileFollowController");
  // The search takes in inactive objects, so a canvas that is switched off at this moment is found
  // too. The next line relies on it.
  canvas = GetObject()->GetAbove<Canvas>(Inactive::Too);
  Listen(canvas->Switched, &TradeStrategy::OnCanvasSwitched);
}

void TradeStrategy::Cleanup() {
  profileFollowController.Show(false);
}

// Another partner can be chosen when the user comes back from the trade.
void TradeStrategy::OnCanvasSwitched() {
  if (canvas->IsEnabled()) profileFollowController.Try(&ProfileFollowController::SetSelected, false);
}

ProfileFollowInitializationData TradeStrategy::AskForPartner(ListType type, std::string cardId) {
  return {.DisplayListType = type,
          .Profile = ProfileViewModel(),
          .TradeCollectibleId = std::move(cardId),
          .OnSelected = [self = Ref(this)](const std::shared_ptr<ProfileModel>& partner) {
            if (self) self->OnPartner(partner);
          }};
}

// Writes into the draft itself, which for OpenTradeStrategy is the caller's own object. Targeted
// has to be set here because picking the wanted card left the type at Blind.
void TradeStrategy::OnPartner(const std::shared_ptr<ProfileModel>& partner) {
  ModifiableTradeInfo& trade = activeTradeModel->TradeInfo;
  trade.FromId = ProfileManager::GetCurrentId();
  trade.ToId = partner->GetId();
  trade.OtherProfile = partner;
  trade.Type = TradeTargetType::Targeted;
  OpenDraft(activeTradeModel);
}

// ---- The partner first

void OpenTradeStrategy::Execute(Trade trade) {
  activeTradeModel = std::move(trade);
  profileFollowController->Show(AskForPartner(ListType::Traders));
}

// ---- The card first

void BlindTradeStrategy::OnCreated() {
  // The base finds the canvas, which OnBack needs to leave the screen.
  TradeStrategy::OnCreated();
  for (const auto& table : {tradeTable1, tradeTable2}) {
    Listen(table->OnAcceptSelection, &BlindTradeStrategy::OnAccept);
    Listen(table->OnCancelSelection, &BlindTradeStrategy::OnBack);
  }
}

void BlindTradeStrategy::Cleanup() {
  TradeStrategy::Cleanup();
  tradeTable1.Show(false);
  tradeTable2.Show(false);
}

void BlindTradeStrategy::Execute(Trade trade) {
  // Enter records the first state it is given after this reset as the initial one. Without it, a
  // second Execute would keep the way back of the first.
  initialState.reset();
  activeTradeModel = std::make_shared<TradeModel>(*trade);
  const ModifiableTradeInfo& begun = activeTradeModel->TradeInfo;
  // The cards to give are tested first. A draft with cards on both sides begins at
  // CollectibleToTrade, one with only a wanted card at Trade, an empty one at CollectibleYouWant.
  Enter(!begun.FromCollectibles.empty() ? SelectionState::CollectibleToTrade
        : !begun.ToCollectibles.empty() ? SelectionState::Trade
                                        : SelectionState::CollectibleYouWant);
}

void BlindTradeStrategy::Enter(SelectionState state) {
  ModifiableTradeInfo& trade = activeTradeModel->TradeInfo;
  selectionState = state;
  if (!initialState) initialState = state;
  // Hides both pickers and the partner list, so the state entered next is the only one with a
  // panel here.
  Cleanup();
  switch (state) {
    case SelectionState::CollectibleYouWant:
      // The type is set before the picker opens, since the limit on the cards to select is worked
      // out from it.
      trade.Type = TradeTargetType::Blind;
      return tradeTable1->Initialize(
          {trade.ToCollectibles, ProfileManager::GetCurrent(), nullptr,
           TradeManager::GetMaxRemoteCollectiblesToSelect(trade.IsBulk, trade.Type)},
          *activeTradeModel, true);
    case SelectionState::CollectibleToTrade:
      trade.Type = TradeTargetType::Targeted;
      return tradeTable2->Initialize({trade.FromCollectibles, ProfileManager::GetCurrent(),
                                      trade.OtherProfile, TradeManager::MAX_TARGETED_TRADE_COLLECTIBLE_COUNT},
                                     *activeTradeModel, true, TradeSideTableController::HORIZONTAL_SLOT_VIEW,
                                     false);
    case SelectionState::Trade:
      return ShowPartners();
  }
}

// Partners have a screen of their own when a card was chosen here, so that the way back leads to it.
void BlindTradeStrategy::ShowPartners() {
  const CardCounts& wanted = activeTradeModel->TradeInfo.ToCollectibles;
  // Partners are looked up by the first wanted card alone: with A and B wanted, the id of A is
  // passed. There may be none when the user comes back from CollectibleToTrade, hence the test
  // before begin() is dereferenced.
  ProfileFollowInitializationData data =
      AskForPartner(ListType::TradePartners, wanted.empty() ? "" : wanted.begin()->Card->GetId());
  data.OnCancel = [self = Ref(this)] {
    if (self && self->IsActive()) self->OnBack();  // the app may be closing
  };
  // A draft that began at Trade has no earlier step to return to, so its partners appear within
  // this screen.
  if (initialState == SelectionState::Trade) return profileFollowController->Show(std::move(data));
  Navigator::Open(LayoutDefinitions::GetFollowUsersScreen(data, DisplayMode::Hidden, "Common/Back"));
}

void BlindTradeStrategy::OnAccept(const CardCounts& cards) {
  // Both pickers report here, and selectionState tells which side the cards belong to. They are
  // stored before Enter, because ShowPartners reads the wanted card from the draft.
  if (selectionState == SelectionState::CollectibleYouWant) {
    activeTradeModel->TradeInfo.ToCollectibles = cards;
    Enter(SelectionState::Trade);
    AnalyticsManager::TrackEvent(AnalyticsConstants::BLINDTRADE_FIND_USER_BUTTON_SELECT);
  } else if (selectionState == SelectionState::CollectibleToTrade) {
    activeTradeModel->TradeInfo.FromCollectibles = cards;
    OpenDraft(activeTradeModel);
  }
}

// A picker also ends when the whole screen is left.
void BlindTradeStrategy::OnBack() {
  if (selectionState == SelectionState::CollectibleYouWant) {
    Navigator::LeaveScreen(canvas);
  } else if (selectionState == SelectionState::CollectibleToTrade) {
    Enter(SelectionState::Trade);
  } else if (initialState != SelectionState::Trade) {
    // From the partners the way back leads to the wanted card, unless the draft began at Trade:
    // then cancelling changes nothing here.
    Enter(SelectionState::CollectibleYouWant);
  }
}
}  // namespace Corvid
