/*
 * Runs the screen of one trade: opens it, ties the view's buttons to requests and shows what the
 * server made of them. Begin takes a trade as the new starting point and makes separate copies of
 * it, one to compare with, one to edit and one to go back to. Requests go through Send as
 * coroutines, and another trade can take the screen while they wait, so code after a wait compares
 * model pointers or asks the active model again. A request whose fate is unknown leaves a copy of
 * what was sent, which ShowOutcome follows up.
 */
#include "app/trade/detail/TradeDetailController.h"

#include "app/collectibles/binder/CollectibleManager.h"
#include "app/collectibles/models/CollectibleModel.h"
#include "app/core/log/AppLog.h"
#include "app/core/text/TermLookup.h"
#include "app/core/time/DateTimeUtility.h"
#include "app/profile/ProfileManager.h"
#include "app/routes/LayoutDefinitions.h"
#include "app/services/AnalyticsManager.h"
#include "app/trade/TradeManager.h"
#include "app/trade/TradeModel.h"
#include "app/trade/comments/TradeCommentsPanel.h"
#include "app/trade/detail/TradeDetailView.h"
#include "app/trade/detail/TradeSideTableController.h"
#include "app/ui/loading/LoadingLease.h"
#include "app/ui/navigation/NavigationManager.h"
#include "app/ui/navigation/Navigator.h"
#include "app/ui/popups/Ask.h"
#include "app/ui/popups/PopupManager.h"
#include "app/ui/popups/choosers/PopupDropdown.h"
#include "engine/base/text/DateText.h"
#include "engine/scene/ComponentTable.h"
#include "engine/ui/Canvas.h"

namespace Corvid {
COMPONENT(TradeDetailController, FIELD(tradingTypeDropdown), FIELD(detailView), FIELD(tradeTableLocal),
          FIELD(tradeTableRemote), FIELD(tradeCommentsPanel), FIELD(canvas))

void TradeDetailController::OnCreated() {
  using Self = TradeDetailController;
  Listen(detailView->OnAccept, &Self::OnAcceptTrade);
  Listen(detailView->OnDecline, &Self::OnDeclineTrade);
  Listen(detailView->OnDelete, &Self::OnCancelTrade);
  Listen(detailView->OnCreate, &Self::OnCreateTrade);
  Listen(detailView->OnSubmitUpdate, &Self::OnUpdateTrade);
  Listen(detailView->OnUpdate, &Self::EnterUpdateMode);
  Listen(detailView->OnExitUpdate, &Self::ExitUpdateMode);
  Listen(detailView->OnNew, &Self::StartNewTrade);
  Listen(detailView->OnTradeAgain, &Self::StartTradeAgain);
  Listen(detailView->OnViewComments, &Self::ViewComments);
  Listen(tradeCommentsPanel->CommentsUpdated, &Self::UpdateTradeCommentModel);
  if (tradingTypeDropdown) Listen(tradingTypeDropdown->OnValueChanged, &Self::OnTradingModeChanged);

  Listen(tradeTableLocal->OnCollectiblesUpdated, &Self::UpdateLocalCollectibles);
  Listen(tradeTableLocal->OnAcceptSelection, &Self::SaveLocalCollectibles);
  Listen(tradeTableLocal->OnSlotViewChanged, &Self::OnLocalSlotModeChanged);
  Listen(tradeTableLocal->MaxBulkCountButtonClicked, &Self::OnLocalMaxBulkCountButtonClicked);
  Listen(tradeTableRemote->OnCollectiblesUpdated, &Self::UpdateRemoteCollectibles);
  Listen(tradeTableRemote->OnAcceptSelection, &Self::SaveRemoteCollectibles);
  Listen(tradeTableRemote->OnSlotViewChanged, &Self::OnRemoteSlotModeChanged);
  Listen(tradeTableRemote->MaxBulkCountButtonClicked, &Self::OnRemoteMaxBulkCountButtonClicked);
  // Cancelling or choosing on either side concerns the whole trade, so both tables share these
  // handlers.
  for (const Table& table : {tradeTableLocal, tradeTableRemote}) {
    Listen(table->OnCancelSelection, &Self::RevertToMostRecentlySavedTradeModel);
    Listen(table->OnSelectionModeChanged, &Self::OnSelectionModeChanged);
  }
}

// ---- What is shown

void TradeDetailController::Initialize(const TradeDetailInitializationData& data) {
  if (data.TradeModel) return Forget(Open(data));
  AppLog::LogError("Invalid trade detail initialization data!");
  // UpdateButtons reads the active model without a check, so even a screen without a trade needs
  // an empty one.
  activeTradeModel = std::make_shared<TradeModel>(ModifiableTradeInfo());
  UpdateButtons();
}

// Shows at once what the trade itself tells. The other collector's copies are fetched last, and
// their side alone is built again if that brought something new.
Task<> TradeDetailController::Open(TradeDetailInitializationData data) {
  navigateToTradeScreenWhenComplete = data.NavigateBackToMainTradeScreenWhenTradeComplete;
  showsTradingMenu = data.ShowTradingMenu;
  // Cleared before Begin, which already draws the buttons and the tables' editability from
  // updating.
  updating = isChoosing = false;
  detailView->HideLoadingScreen();  // of a former trade that still waits for its answer
  Begin(*data.TradeModel);
  postComment = data.PostComment;
  ShowComments();
  InitializeTradeSideTables(activeTradeModel->TradeInfo.IsBulk);
  if (co_await UpdateOthersCollectiblesAsync()) InitializeRemoteTradeSideTable();
}

// Makes the given trade the one that edits are measured against. Dropping the unheard trade also
// stops a ShowOutcome that is still waiting: it finds another pointer than the one it began with
// and changes nothing.
void TradeDetailController::Begin(const TradeModel& trade) {
  unheardTradeModel.reset();
  TradeManager::NoticeSeen(trade);
  // Set before UpdateTradeModel, because drawing the buttons during a revision compares the active
  // cards with the original ones.
  originalTradeModel = std::make_shared<TradeModel>(trade);
  UpdateTradeModel(trade);
  SetExpirationTime();
  UpdateTypeModeDropdown();
}

// Saves the given state as the one to go back to, and puts a fresh copy of it up for editing. The
// active pointer is a new one after this call, which is how waiting code notices that the model
// was replaced.
void TradeDetailController::UpdateTradeModel(const TradeModel& trade) {
  mostRecentlySavedTradeModel = std::make_shared<TradeModel>(trade);
  // Copied from the saved model and not from the argument: callers pass
  // *mostRecentlySavedTradeModel itself, and the line above may have freed that.
  activeTradeModel = std::make_shared<TradeModel>(*mostRecentlySavedTradeModel);
  OnTradeModelUpdated();
}

// Edits made in place come straight here, without UpdateTradeModel, so that the saved copy stays
// as it was for a cancel.
void TradeDetailController::OnTradeModelUpdated() {
  UpdateButtons();
  UpdateTradeSideTables();
  UpdateMaxBulkCountInteractable();
}

void TradeDetailController::UpdateButtons() {
  const TradeModel& trade = *activeTradeModel;
  const bool isMine = trade.IsFromMe(), isPending = trade.IsPending();
  const bool isDraft = isMine && trade.IsLocalOnly(), canBeSent = trade.IsActionable() && isMine;
  detailView->SetAcceptButtonVisibility(trade.IsAcceptable() && !updating);
  detailView->SetDeclineButtonVisibility(trade.IsAcceptable() && !updating);
  detailView->SetCreateButtonVisibility(isDraft, isDraft && canBeSent);
  // The second value compares with the original trade, so entering a revision without touching a
  // card leaves it false.
  detailView->SetSubmitUpdateButtonVisibility(updating && canBeSent,
                                              updating && CheckIfCollectiblesChangedFromOriginalTrade());
  detailView->SetUpdateButtonVisibility(trade.IsActionable() && isPending && !updating, !isMine);
  detailView->SetDeleteButtonVisibility(isMine && isPending && !updating);
  // Both a revision and a draft can be left; ExitUpdateMode tells them apart by IsLocalOnly.
  detailView->SetExitUpdateButtonVisibility((isPending && updating) || isDraft);
  detailView->SetNewButtonVisibility(trade.IsComplete());
  detailView->SetTradeAgainButtonVisiblity(trade.IsComplete());
  detailView->SetNewCommentRooster(trade.HasNewComment());
}

void TradeDetailController::SetExpirationTime() {
  const TradeModel& trade = *activeTradeModel;
  // A draft has no end yet, so it shows the whole time that an offer gets by default.
  if (trade.IsLocalOnly())
    return detailView->SetExpirationTime(TimeSpan::FromHours(TradeManager::TRADE_DEFAULT_EXPIRATION_HOURS));
  const TradeState state = trade.GetTradeState();
  // A completed trade gets an end one minute ago, whatever expiration time it carries. A time that
  // can't be parsed becomes the least date, which is past as well.
  const DateTime end = trade.IsComplete() ? DateTimeUtility::UtcNow() - TimeSpan::FromMinutes(1)
                                          : ParseDate(trade.GetExpirationTime()).value_or(DateTime::Least());
  // A pending trade hands over the text for Expired, as its state may still say pending when its
  // time is up; other states hand over their own.
  detailView->SetExpirationTime(
      end, TradeManager::GetStatusText(state == TradeState::Pending ? TradeState::Expired : state),
      {this, &TradeDetailController::OnEnded});
}

// The cards of a counter-offer that comes too late stay: they can go into a new offer.
void TradeDetailController::OnEnded() {
  if (activeTradeModel->IsPending()) return;
  // Without updating, IsEditable holds only for a local draft, so the tables lock while the active
  // model keeps its cards.
  updating = false;
  OnTradeModelUpdated();
}

void TradeDetailController::ShowComments() {
  tradeCommentsPanel->Init(activeTradeModel->TradeInfo.CommentModel, postComment,
                           activeTradeModel->GetOtherProfile());
}

// Comments belong to the trade, whatever becomes of the edits. A screen that got no trade has only the active
// one.
void TradeDetailController::UpdateTradeCommentModel(const TradeCommentModel& comments) {
  // The three are separate copies. One that was missed would bring the old comments back on a
  // revert or on leaving the revision.
  for (const auto& trade : {originalTradeModel, activeTradeModel, mostRecentlySavedTradeModel})
    if (trade) trade->TradeInfo.CommentModel = comments;
  UpdateButtons();
}

void TradeDetailController::ViewComments() {
  PopupManager::Instance()->InstantiateCommentHistory(activeTradeModel->TradeInfo.CommentModel,
                                                      [self = Ref(this)](const TradeCommentModel& comments) {
                                                        // The popup may answer after this screen is gone.
                                                        if (!self) return;
                                                        self->UpdateTradeCommentModel(comments);
                                                        // The panel didn't make this change itself, so it
                                                        // has to be filled again. Changes that come from the
                                                        // panel go to UpdateTradeCommentModel alone.
                                                        self->ShowComments();
                                                      });
}

// ---- What can be done

static constexpr const char* SENT_TERM = "Trades/Trade Sent Successfully";

static PopupData Question(const std::string& titleTerm, const char* confirmTerm,
                          const char* cancelTerm = "Common/Cancel") {
  // An empty term gives a question without a title instead of a lookup; OnCreateTrade uses that.
  return {.title = titleTerm.empty() ? "" : TermLookup::Get(titleTerm),
          .message = TermLookup::Get("Trades/Proceed"),
          .confirmText = TermLookup::Get(confirmTerm),
          .cancelText = TermLookup::Get(cancelTerm)};
}

// The trade may be over by the time the user answers.
Task<bool> TradeDetailController::Confirm(PopupData question, bool (TradeModel::*isStillPossible)() const) {
  if (co_await Ask(std::move(question)) != PopupAnswer::Confirmed) co_return false;
  // Asks the model that is active now: ShowOutcome or a newly opened trade may have replaced the
  // one that was shown with the question.
  if (((*activeTradeModel).*isStillPossible)()) co_return true;
  PopupManager::Instance()->ShowPassive(TermLookup::Get("Trades/NOT_VALID"));
  co_return false;
}

Task<> TradeDetailController::OnAcceptTrade() {
  if (!activeTradeModel->IsAcceptable()) co_return;
  const Task<bool> answer =
      Confirm(Question("Trades/ABOUT_TO_ACCEPT", "Trades/ACCEPT"), &TradeModel::IsAcceptable);
  // Tracked before the answer is awaited, so it also counts presses that the user then takes back.
  // The next event counts only those that were confirmed while the trade could still be accepted.
  AnalyticsManager::TrackEvent(AnalyticsConstants::TRADETABLE_ACCEPT_BUTTON_SELECT);
  if (!co_await answer) co_return;
  AnalyticsManager::TrackEvent(AnalyticsConstants::TRADETABLE_ACCEPT_TRADE_OK_BUTTON_SELECT);
  const TradeModel& trade = *activeTradeModel;
  if (co_await Send(TradeManager::Instance()->AcceptTradeAsync(trade.GetId(), trade.GetTradeStateId(),
                                                               trade.GetCardIds()),
                    AnalyticsConstants::TRADES_TRADE_ACCEPTED))
    AskForRating();
}

Task<> TradeDetailController::OnDeclineTrade() {
  if (!activeTradeModel->IsAcceptable()) co_return;
  if (!co_await Confirm(Question("Trades/ABOUT_TO_DECLINE", "Trades/DECLINE"), &TradeModel::IsAcceptable))
    co_return;
  AnalyticsManager::TrackEvent(AnalyticsConstants::TRADETABLE_DECLINE_BUTTON_SELECT);
  if (co_await Send(TradeManager::Instance()->DeclineTradeAsync(activeTradeModel->GetId()),
                    AnalyticsConstants::TRADES_TRADE_DECLINED))
    AskForRating();
}

Task<> TradeDetailController::OnCancelTrade() {
  if (!activeTradeModel->IsCancelable()) co_return;
  AnalyticsManager::TrackEvent(AnalyticsConstants::TRADETABLE_DELETE_BUTTON_SELECT);
  if (!co_await Confirm(Question("Trades/ABOUT_TO_CANCEL", "Trades/WITHDRAW", "Common/No"),
                        &TradeModel::IsCancelable))
    co_return;
  // The event is left empty, so Send tracks nothing more; the press was tracked above.
  if (co_await Send(TradeManager::Instance()->CancelTradeAsync(activeTradeModel->GetId()), {},
                    "Trades/TRADE_SUCCESSFULLY_CANCELLED"))
    GoBack();
}

Task<> TradeDetailController::OnCreateTrade() {
  // Asks directly instead of through Confirm, whose notice would call the trade invalid when in
  // fact the offer has turned up on the server.
  if (co_await Ask(Question({}, "Trades/SEND_TRADE")) != PopupAnswer::Confirmed) co_return;
  if (!activeTradeModel->IsLocalOnly()) co_return;  // it was there already, as has turned out meanwhile
  const ModifiableTradeInfo& trade = activeTradeModel->TradeInfo;
  const auto& comments = trade.CommentModel.TradeCommentData;
  // The unheard offer goes along only when the cards differ from it. If two cards were sent
  // unheard and a third was added since, it is passed; with the same two cards, or with nothing
  // unheard, the argument is null.
  if (co_await Send(
          TradeManager::Instance()->CreateTradeAsync(
              trade.ToCollectibles.GetCounts(), trade.FromCollectibles.GetCounts(), trade.ToId,
              comments.empty() ? "" : comments.front().Comment, MayBeSent() ? nullptr : unheardTradeModel),
          AnalyticsConstants::TRADES_TRADE_PROPOSED, SENT_TERM))
    LeaveSentTrade();
}

Task<> TradeDetailController::OnUpdateTrade() {
  if (!co_await Confirm(Question("Trades/ABOUT_TO_REVISE", "Trades/SEND_TRADE"), &TradeModel::IsCancelable))
    co_return;
  const ModifiableTradeInfo& trade = activeTradeModel->TradeInfo;
  // The receiver goes along because a counter-offer has turned it round: Countered made the first
  // sender the receiver.
  if (co_await Send(TradeManager::Instance()->UpdateTradeAsync(
                        activeTradeModel->GetId(), trade.ToCollectibles.GetCounts(),
                        trade.FromCollectibles.GetCounts(), trade.ToId),
                    AnalyticsConstants::TRADES_TRADE_COUNTERED, SENT_TERM))
    LeaveSentTrade();
}

// Waits behind the loading screen, and shows what has become of a trade that others were faster to change.
// The user hears that it is done wherever they are then. True when the request was done and the user is still
// at this trade: elsewhere nobody is sent back.
Task<bool> TradeDetailController::Send(Task<TradeAnswer> request, std::string event, const char* doneTerm) {
  // Marks this very model as on its way, which HasUnsentCards and ShowOutcome recognise by its
  // pointer. The local pointer keeps it alive for the tracking below, even if the screen moves on.
  const std::shared_ptr<const TradeModel> trade = sentTradeModel = activeTradeModel;
  detailView->ShowLoadingScreen();
  const TradeAnswer answer = co_await request.Or(TradeAnswer());
  if (answer.IsDone && !event.empty())
    AnalyticsManager::TrackEvent(
        event,
        {AnalyticsConstants::OTHER_USER_PROFILE_ID,
         trade->GetOtherProfile() ? trade->GetOtherProfile()->GetId() : "", AnalyticsConstants::TRADE_ID,
         trade->GetId(), AnalyticsConstants::TRADE_TYPE, std::string(EnumName(trade->TradeInfo.Type))});
  if (answer.IsDone && doneTerm) PopupManager::Instance()->ShowPassive(TermLookup::Get(doneTerm));
  // The active model was replaced during the wait. The loading screen and the sent and unheard
  // models may belong to another trade by now, so this request leaves them alone.
  if (trade != activeTradeModel) co_return false;
  detailView->HideLoadingScreen();
  // After success the sent model stays marked, so leaving the screen asks nothing about its cards.
  // After a failure the mark goes, and they count as unsent again.
  if (answer.IsDone)
    unheardTradeModel.reset();
  else
    sentTradeModel.reset();
  if (answer.ChangedTrade) {
    ShowChanged(*answer.ChangedTrade);
  } else if (answer.IsUnheard) {
    // A copy, since the active model can still be edited in place; MayBeSent needs the cards as
    // they were sent.
    unheardTradeModel = std::make_shared<TradeModel>(*trade);
    // ShowOutcome gives true when there is nothing left to find out, and false when it has to be
    // tried again.
    outcome.KeepFetching([this] { return ShowOutcome(); });
  }
  co_return IsOnScreen() && answer.IsDone;
}

// Shows what has become of a trade that was sent unheard. While the user edits it, or another request is on
// its way, that waits for a later try.
Task<bool> TradeDetailController::ShowOutcome() {
  const auto sent = unheardTradeModel;
  // Busy means that the unheard trade was replaced, that an editable offer no longer has the cards
  // that were sent, that cards are being chosen, or that the active model is on its way. It is
  // checked on both sides of the wait, because the user can start any of these meanwhile.
  const auto isBusy = [&] {
    return sent != unheardTradeModel || (IsEditable() && !MayBeSent()) || isChoosing ||
           sentTradeModel == activeTradeModel;
  };
  if (!sent) co_return true;
  if (isBusy()) co_return false;
  const TradeAnswer answer = co_await TradeManager::Instance()->FindOutcomeAsync(sent);
  if (answer.IsUnheard || isBusy()) co_return false;
  unheardTradeModel.reset();
  // It is settled and there is nothing new to show, so the screen stays as it is.
  if (!answer.ChangedTrade) co_return true;
  // The offer did arrive after all, so the user now gets the notice that Send couldn't give.
  if (IsEditable() && answer.ChangedTrade->IsCancelable())
    PopupManager::Instance()->ShowPassive(TermLookup::Get(SENT_TERM));
  ShowChanged(*answer.ChangedTrade);
  co_return true;
}

// When a counter-offer was refused because the trade has ended, its cards stay too.
void TradeDetailController::ShowChanged(TradeModel trade) {
  // A copy is needed: Begin replaces the active model, and the cards are read again after it.
  const TradeModel former = *activeTradeModel;
  // The exchange comes first so that updating is cleared in any case, also when the trade goes on
  // and the edits give way to it.
  if (std::exchange(updating, false) && trade.IsInactive()) trade.TradeInfo = former.TradeInfo;
  Begin(trade);
  // What was a draft here is now an offer on the server. Cards changed since then go into a
  // revision of it.
  if (former.IsLocalOnly() && trade.IsCancelable()) ChangeInto(former);
  InitializeTradeSideTables();
  ShowComments();
}

bool TradeDetailController::IsOnScreen() const {
  return canvas && canvas->IsEnabled();
}

void TradeDetailController::GoBack() {
  // The user may have gone elsewhere while a request or the rating popup was open, and must not be
  // moved from there.
  if (!IsOnScreen()) return;
  NavigationManager::Instance()->CanNavigateBack() ? Navigator::LeaveScreen(canvas)
                                                   : Navigator::Open(LayoutDefinitions::GetTradeScreen());
}

void TradeDetailController::AskForRating() {
  // The rating popup calls back after a sent rating and after a refusal alike, so both lead back
  // from this screen if it still exists.
  PopupManager::Instance()->InstantiateRateTradePopUp(
      activeTradeModel->GetId(), [self = Ref(this)] { self.Try(&TradeDetailController::GoBack); });
}

void TradeDetailController::LeaveSentTrade() {
  if (navigateToTradeScreenWhenComplete)
    Navigator::Open(LayoutDefinitions::GetTradeScreen(), {.clearStack = true});
  else
    GoBack();
}

// ---- Another offer to the same collector

static TradeModel NextTrade(const TradeModel& trade) {
  // Takes over only the mode and the two collectors. The user becomes the sender, also when the
  // former offer came from the other one; cards, comments and id start empty.
  return TradeModel(ModifiableTradeInfo{.IsBulk = trade.TradeInfo.IsBulk,
                                        .ToId = trade.GetOtherId(),
                                        .FromId = ProfileManager::GetCurrentId(),
                                        .OtherProfile = trade.GetOtherProfile()});
}

void TradeDetailController::StartNewTrade() {
  AnalyticsManager::TrackEvent(AnalyticsConstants::TRADETABLE_NEW_TRADE_BUTTON_SELECT);
  Begin(NextTrade(*activeTradeModel));
  InitializeTradeSideTables();
  // The post belonged to the former trade. It has to go before ShowComments, which hands it to the
  // panel.
  postComment.reset();
  ShowComments();
}

static CardCounts StillOwned(const CardCounts& cards) {
  CardCounts owned;
  // With 3 copies in the former trade and 1 still owned, the new offer starts with 1.
  for (const CardCounts::Entry& entry : cards)
    owned.Set(entry.Card, std::min(entry.Count, entry.Card->GetMyOwnedCount()));
  return owned;
}

// All of them, when that can't be found out.
static Task<CardCounts> StillOwnedBy(std::string collectorId, CardCounts cards) {
  if (cards.empty()) co_return cards;
  const LoadingLease loading;
  const auto fetched =
      co_await CollectibleManager::Instance()->GetCollectiblesByIdAsync(cards.GetIds(), collectorId, {});
  if (!fetched) co_return cards;
  CardCounts owned;
  // Goes through the answer and not the request, so a card that the answer lacks drops out. The
  // fetched card also tells how many copies this collector has.
  for (const auto& [id, card] : fetched->Collectibles)
    owned.Set(card, std::min(cards.CountOf(id), card->GetOwnedCount()));
  co_return owned;
}

// Cards that one of them has given away since, as in the former trade itself, are left out.
Task<> TradeDetailController::StartTradeAgain() {
  const auto former = activeTradeModel;
  const CardCounts others = co_await StillOwnedBy(former->GetOtherId(), former->GetOtherCollectibles());
  // Another trade or a saved edit has replaced the model during the fetch, and the new offer must
  // not overwrite it.
  if (former != activeTradeModel) co_return;
  AnalyticsManager::TrackEvent(AnalyticsConstants::TRADETABLE_TRADE_AGAIN_BUTTON_SELECT);
  Begin(NextTrade(*former));
  activeTradeModel->SetOtherCollectibles(others);
  activeTradeModel->SetMyCollectibles(StillOwned(former->GetMyCollectibles()));
  // Saves the cards as the state to go back to, so cancelling a later choice keeps them. The
  // original stays without cards, so leaving the screen still asks about these.
  UpdateTradeModel(*activeTradeModel);
  InitializeTradeSideTables();
  postComment.reset();
  ShowComments();
}
}  // namespace Corvid
