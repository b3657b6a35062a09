// How the two sides of a trade are changed on its screen.
#include <algorithm>

#include "app/collectibles/binder/CollectibleManager.h"
#include "app/collectibles/models/CollectibleModel.h"
#include "app/core/config/FeatureStateSettings.h"
#include "app/core/text/TermLookup.h"
#include "app/profile/ProfileManager.h"
#include "app/routes/LayoutDefinitions.h"
#include "app/services/AnalyticsManager.h"
#include "app/trade/TradeManager.h"
#include "app/trade/TradeModel.h"
#include "app/trade/detail/TradeDetailController.h"
#include "app/trade/detail/TradeSideTableController.h"
#include "app/ui/loading/LoadingLease.h"
#include "app/ui/navigation/Navigator.h"
#include "app/ui/popups/Ask.h"
#include "app/ui/popups/PopupManager.h"
#include "app/ui/popups/choosers/PopupDropdown.h"

namespace Corvid {
// These must match the order of the options in UpdateTypeModeDropdown.
static constexpr int OpenTradingTypeMenuIndex = 0, BulkTradingTypeMenuIndex = 1;

// ---- The tables

bool TradeDetailController::IsEditable() const {
  return updating || activeTradeModel->IsLocalOnly();
}

// The choice between open and bulk trading is there for users who can make it.
void TradeDetailController::UpdateTradeSideTables() {
  tradeTableLocal->SetProfile(ProfileManager::GetCurrent());
  tradeTableRemote->SetProfile(activeTradeModel->GetOtherProfile());
  tradeTableLocal->SetIsEditable(IsEditable());
  tradeTableRemote->SetIsEditable(IsEditable());
  if (!tradingTypeDropdown) return;
  const FeatureState bulkTrading =
      FeatureStateSettings::GetFeatureState(FeatureStateSettings::FEATURE_KEY_BULK_TRADING, FeatureState::On);
  // Off hides the menu, On lets it be used, and a state other than these two shows it locked.
  tradingTypeDropdown.Show(showsTradingMenu && IsEditable() && bulkTrading != FeatureState::Off);
  tradingTypeDropdown->SetInteractable(bulkTrading == FeatureState::On);
}

// Fills both tables from the active model, so changes to the model have to be made before this
// call. The limits depend on the mode, which is why a switch between open and bulk ends here too.
void TradeDetailController::InitializeTradeSideTables(bool hidesRemoteCounts) {
  const ModifiableTradeInfo& trade = activeTradeModel->TradeInfo;
  tradeTableLocal->Initialize(
      {activeTradeModel->GetMyCollectibles(), ProfileManager::GetCurrent(), trade.OtherProfile,
       TradeManager::GetMaxLocalCollectiblesToSelect(trade.IsBulk, trade.Type)},
      *activeTradeModel);
  InitializeRemoteTradeSideTable(hidesRemoteCounts);
}

// Stands apart so that Open can refill this side after its fetch without building the user's own
// side again.
void TradeDetailController::InitializeRemoteTradeSideTable(bool hidesCounts) {
  const ModifiableTradeInfo& trade = activeTradeModel->TradeInfo;
  tradeTableRemote->Initialize(
      {activeTradeModel->GetOtherCollectibles(), trade.OtherProfile, ProfileManager::GetCurrent(),
       TradeManager::GetMaxRemoteCollectiblesToSelect(trade.IsBulk, trade.Type), hidesCounts},
      *activeTradeModel);
}

// Follows a choice while it is being made: only the active model changes, so a cancel can still go
// back to the saved one.
void TradeDetailController::UpdateLocalCollectibles(const CardCounts& cards) {
  activeTradeModel->SetMyCollectibles(cards);
  OnTradeModelUpdated();
}

void TradeDetailController::UpdateRemoteCollectibles(const CardCounts& cards) {
  activeTradeModel->SetOtherCollectibles(cards);
  OnTradeModelUpdated();
}

void TradeDetailController::SaveLocalCollectibles(const CardCounts& cards) {
  activeTradeModel->SetMyCollectibles(cards);
  // Makes the accepted cards the new state to go back to. The other side's current cards are saved
  // with them, as the whole trade is copied.
  UpdateTradeModel(*activeTradeModel);
  InitializeTradeSideTables();
}

void TradeDetailController::SaveRemoteCollectibles(const CardCounts& cards) {
  activeTradeModel->SetOtherCollectibles(cards);
  UpdateTradeModel(*activeTradeModel);
  InitializeTradeSideTables();
}

void TradeDetailController::RevertToMostRecentlySavedTradeModel() {
  // Undoes what was chosen on either side since the last save, but not the accepted choices before
  // it.
  UpdateTradeModel(*mostRecentlySavedTradeModel);
  InitializeTradeSideTables();
}

void TradeDetailController::OnSelectionModeChanged(bool isSelecting) {
  // While this is set, ShowOutcome holds back, so that the trade isn't replaced in the middle of a
  // choice.
  isChoosing = isSelecting;
  if (!isSelecting) UpdateButtons();
}

void TradeDetailController::OnLocalSlotModeChanged(const std::string& key) {
  tradeTableRemote->SetSlotMode(key);
}

void TradeDetailController::OnRemoteSlotModeChanged(const std::string& key) {
  tradeTableLocal->SetSlotMode(key);
}

// ---- Revision and counter-offer

// Whoever answers an offer with another one is its sender from then on.
static TradeModel Countered(const TradeModel& trade) {
  TradeModel countered = trade;
  // Both swaps belong together. If A offers card x to B for card y, B's counter-offer goes from B
  // to A with y given and x asked, so x stays A's and y stays B's.
  std::swap(countered.TradeInfo.ToId, countered.TradeInfo.FromId);
  std::swap(countered.TradeInfo.ToCollectibles, countered.TradeInfo.FromCollectibles);
  return countered;
}

Task<> TradeDetailController::EnterUpdateMode() {
  co_await UpdateOthersCollectiblesAsync();
  // Checked after the fetch, during which the trade may have ended.
  if (!activeTradeModel->IsPending()) co_return;
  updating = true;
  // Read before the update: a countered trade has the user as its sender, and the event below
  // would no longer tell a revision from a counter-offer.
  const bool isMine = activeTradeModel->IsFromMe();
  // The original trade stays as it was received, so changes are measured against it and
  // ExitUpdateMode can return to it.
  UpdateTradeModel(isMine ? *activeTradeModel : Countered(*activeTradeModel));
  InitializeTradeSideTables();
  AnalyticsManager::TrackEvent(isMine ? AnalyticsConstants::TRADETABLE_REVISE_BUTTON_SELECT
                                      : AnalyticsConstants::TRADETABLE_EDIT_BUTTON_SELECT);
}

// An offer that seemed unsent was edited further: those cards can still change it.
void TradeDetailController::ChangeInto(const TradeModel& draft) {
  activeTradeModel->TradeInfo.IsBulk = draft.TradeInfo.IsBulk;
  activeTradeModel->SetMyCollectibles(draft.GetMyCollectibles());
  activeTradeModel->SetOtherCollectibles(draft.GetOtherCollectibles());
  // Set before UpdateTradeModel, which draws the buttons from it. With the same cards as on the
  // server there is nothing to revise, and the offer is simply shown as sent.
  updating = CheckIfCollectiblesChangedFromOriginalTrade();
  UpdateTradeModel(*activeTradeModel);
  UpdateTypeModeDropdown();
}

static bool HasAnyCards(const TradeModel& trade) {
  return !trade.TradeInfo.FromCollectibles.empty() || !trade.TradeInfo.ToCollectibles.empty();
}

Task<bool> TradeDetailController::AskToLeave() const {
  const bool mayBeSent = unheardTradeModel != nullptr;  // if only with other cards
  // Only a revision of the user's own offer counts as a change. A counter-offer is worded like a
  // draft, since the original came from the other collector.
  const bool isChange = !originalTradeModel->IsLocalOnly() && originalTradeModel->IsFromMe();
  const char* const draftTerm = mayBeSent ? "Trades/UNHEARD_EXIT_MSG" : "Trades/TRADING_EXIT_MSG";
  const char* const changeTerm = mayBeSent ? "Trades/UNHEARD_CHANGE_EXIT_MSG" : "Trades/CHANGE_EXIT_MSG";
  const char* const discardTerm = isChange ? "Trades/DISCARD_CHANGE" : "Trades/DISCARD";
  co_return co_await Ask(PopupData{.title = TermLookup::Get("Common/ARE_YOU_SURE"),
                                   .message = TermLookup::Get(isChange ? changeTerm : draftTerm),
                                   .confirmText = TermLookup::Get(mayBeSent ? "Common/Yes" : discardTerm),
                                   .cancelText = TermLookup::Get("Common/Cancel")}) == PopupAnswer::Confirmed;
}

Task<bool> TradeDetailController::TryHaltAsync() {
  co_return !HasUnsentCards() || co_await AskToLeave();
}

Task<> TradeDetailController::ExitUpdateMode() {
  // A draft has no earlier state on the server to return to, so leaving it means leaving the
  // screen.
  if (activeTradeModel->IsLocalOnly()) co_return co_await LeaveUnsentTrade();
  if (!co_await TryHaltAsync()) co_return;
  updating = false;
  UpdateTradeModel(*originalTradeModel);
  UpdateTypeModeDropdown();
  // Fetched copies go into the active and the saved model only. The original that has just come
  // back lacks them, so a bulk trade may need them again.
  co_await UpdateOthersCollectiblesAsync();
  InitializeTradeSideTables();
}

// This leaves the screens before it too, and with them the cards that were chosen there.
Task<> TradeDetailController::LeaveUnsentTrade() {
  // Asks about any cards, and not just changed ones as HasUnsentCards does, because those the
  // offer was opened with are lost here too.
  if (HasAnyCards(*activeTradeModel) && !co_await AskToLeave()) co_return;
  if (IsOnScreen()) Navigator::Open(LayoutDefinitions::GetTradeScreen(), {.clearStack = true});
}

static bool HasSameCards(const CardCounts& before, const CardCounts& now) {
  // The equal size rules out additional cards: one copy each of x and y against x, y and z already
  // differs there. With equal sizes, a matching count for the cards of one side is enough.
  return before.size() == now.size() && std::ranges::all_of(before, [&](const CardCounts::Entry& entry) {
           return now.CountOf(entry.Card->GetId()) == entry.Count;
         });
}

static bool HasSameCards(const TradeModel& before, const TradeModel& now) {
  // Compares by owner and not by From and To, which Countered swaps; an untouched counter-offer
  // thus still counts as unchanged.
  return HasSameCards(before.GetMyCollectibles(), now.GetMyCollectibles()) &&
         HasSameCards(before.GetOtherCollectibles(), now.GetOtherCollectibles());
}

// Cards with which an offer was opened are still where they were chosen.
bool TradeDetailController::HasUnsentCards() const {
  // The comparison with the sent model is by pointer. An edit saved after sending makes a new
  // active model, whose cards count as unsent again.
  return IsEditable() && HasAnyCards(*activeTradeModel) && activeTradeModel != sentTradeModel &&
         !HasSameCards(*originalTradeModel, *activeTradeModel);
}

bool TradeDetailController::MayBeSent() const {
  return unheardTradeModel && HasSameCards(*unheardTradeModel, *activeTradeModel);
}

bool TradeDetailController::CheckIfCollectiblesChangedFromOriginalTrade() const {
  // A draft counts as changed even without cards, since the server has nothing to compare it with.
  return activeTradeModel->IsLocalOnly() || !HasSameCards(*originalTradeModel, *activeTradeModel);
}

// ---- Copies of one card for copies of another

void TradeDetailController::UpdateMaxBulkCountInteractable() {
  tradeTableLocal->SetMaxBulkCountInteractable(activeTradeModel->HasCards());
  tradeTableRemote->SetMaxBulkCountInteractable(activeTradeModel->HasCards());
}

void TradeDetailController::OnLocalMaxBulkCountButtonClicked(int count) {
  OnMaxBulkCountButtonClicked(count, tradeTableLocal, tradeTableRemote);
}

void TradeDetailController::OnRemoteMaxBulkCountButtonClicked(int count) {
  OnMaxBulkCountButtonClicked(count, tradeTableRemote, tradeTableLocal);
}

// The most is what both collectors could give, of which each keeps one copy.
void TradeDetailController::OnMaxBulkCountButtonClicked(int count, const Table& active, const Table& other) {
  const int otherCount = other->GetBulkCount();
  if (count < 1 || otherCount < 1) return;
  // Both counts are at least 1 here, so this catches a side with a single copy, which has none to
  // spare.
  if (count < 2 || otherCount == 1) {
    PopupManager::Instance()->Instantiate({.message = TermLookup::Get("Trades/NO_DUPLICATES_WERE_FOUND"),
                                           .confirmText = TermLookup::Get("Common/Ok")});
    return;
  }
  const int common = std::min(count, otherCount);
  // With 5 and 3 copies the common number is 3. If the second collector owns 4, it stays 3; if
  // they own just those 3, it becomes 2, so that one is kept. As both counts are at least 2 here,
  // the result is at least 1.
  const bool takesAll = common >= active->GetBulkOwnCount() || common >= other->GetBulkOwnCount();
  active->SetBulkCount(takesAll ? common - 1 : common);
}

void TradeDetailController::UpdateTypeModeDropdown() {
  if (tradingTypeDropdown)
    tradingTypeDropdown->SetOptions(
        {.Options = {TermLookup::Get("Trades/OPEN_TRADE"), TermLookup::Get("Trades/BULK_TRADE")},
         .CurrentIndex =
             activeTradeModel->TradeInfo.IsBulk ? BulkTradingTypeMenuIndex : OpenTradingTypeMenuIndex});
}

// The user is asked before a change of the mode drops cards or copies.
Task<> TradeDetailController::OnTradingModeChanged(int index) {
  const ModifiableTradeInfo& trade = activeTradeModel->TradeInfo;
  const bool toBulk = index == BulkTradingTypeMenuIndex;
  // Also ends the matter when the menu is merely set to the mode that the trade already has.
  if (toBulk == trade.IsBulk) co_return;
  // Tells whether a side survives the switch unchanged. For bulk it may hold one kind of card in
  // any number; for open trading the copies of its first card must be within the limit. An empty
  // side fits both.
  const auto fits = [toBulk](const CardCounts& side) {
    return side.empty() ||
           (toBulk ? side.size() == 1
                   : side.begin()->Count <= TradeManager::MAX_TARGETED_TRADE_COLLECTIBLE_COUNT);
  };
  if (!fits(trade.FromCollectibles) || !fits(trade.ToCollectibles)) {
    const PopupAnswer answer =
        co_await Ask(PopupData{.title = TermLookup::Get("Common/REMINDER_TITLE"),
                               .message = TermLookup::Get("Trades/TRADING_TYPE_CHANGE_MSG"),
                               .confirmText = TermLookup::Get("Common/Continue"),
                               .cancelText = TermLookup::Get("Common/Cancel")});
    // The menu already shows the refused choice and has to be set back to the trade's mode.
    if (answer != PopupAnswer::Confirmed) co_return UpdateTypeModeDropdown();
  }
  if (toBulk)
    co_await SwitchToBulk();
  else
    SwitchToOpen();
  UpdateTypeModeDropdown();
}

static void KeepFirstCard(CardCounts& side, int most) {
  if (side.empty()) return;
  // Copied before Clear, which would take away the entry that begin points to.
  const CardCounts::Entry first = *side.begin();
  side.Clear();
  side.Set(first.Card, std::min(first.Count, most));
}

void TradeDetailController::SwitchToOpen() {
  ModifiableTradeInfo& trade = activeTradeModel->TradeInfo;
  trade.IsBulk = false;
  KeepFirstCard(trade.FromCollectibles, TradeManager::MAX_TARGETED_TRADE_COLLECTIBLE_COUNT);
  KeepFirstCard(trade.ToCollectibles, TradeManager::MAX_TARGETED_TRADE_COLLECTIBLE_COUNT);
  // Saved as well, so that cancelling a later choice can't bring back the bulk mode.
  UpdateTradeModel(*activeTradeModel);
  InitializeTradeSideTables();
}

Task<> TradeDetailController::SwitchToBulk() {
  // Set before the fetch, which returns at once for a trade that isn't bulk.
  activeTradeModel->TradeInfo.IsBulk = true;
  co_await UpdateOthersCollectiblesAsync();
  // Trimmed only after the fetch, which puts its own set of cards on the other collector's side.
  // The limit of the largest int keeps every copy of the first card.
  KeepFirstCard(activeTradeModel->TradeInfo.FromCollectibles, std::numeric_limits<int>::max());
  KeepFirstCard(activeTradeModel->TradeInfo.ToCollectibles, std::numeric_limits<int>::max());
  UpdateTradeModel(*activeTradeModel);
  tradeTableLocal->SetBulkCount({});
  tradeTableRemote->SetBulkCount({});
  InitializeTradeSideTables();
  UpdateMaxBulkCountInteractable();
}

// Fetches how many copies the other collector has, which a trade doesn't tell. True when that is known better
// now.
Task<bool> TradeDetailController::UpdateOthersCollectiblesAsync() {
  // Owner and cards are copied, because the active model can be replaced while the fetch waits.
  const std::string owner = activeTradeModel->GetOtherId();
  const CardCounts cards = activeTradeModel->GetOtherCollectibles();
  // Cards that already carry this owner's id were fetched before. An empty side passes the test
  // too, so nothing is requested for it.
  if (!activeTradeModel->TradeInfo.IsBulk || std::ranges::all_of(cards, [&](const CardCounts::Entry& entry) {
        return entry.Card->GetOwnerProfileID() == owner;
      }))
    co_return false;

  LoadingLease loading;
  const auto fetched =
      co_await CollectibleManager::Instance()->GetCollectiblesByIdAsync(cards.GetIds(), owner, {});
  loading.Release();
  // Checked before any member is touched, as the screen may be gone after the wait. Without an
  // answer the cards stay as they were.
  if (IsGone() || !fetched || fetched->Collectibles.empty()) co_return false;
  CardCounts known;
  // The card comes from the fetch and its number from the trade: with 2 asked for and 6 owned, the
  // entry stays at 2.
  for (const auto& [id, card] : fetched->Collectibles) known.Set(card, cards.CountOf(id));
  activeTradeModel->SetOtherCollectibles(known);
  // The saved model gets them too, or a cancelled choice would lose what was fetched.
  mostRecentlySavedTradeModel->SetOtherCollectibles(known);
  co_return true;
}
}  // namespace Corvid
