/*
 * Holds an unsaved copy of a contest's lineup, changes it as cards are picked or cleared, and
 * sends it to the contests service when the user confirms. The first UpdateDataAsync creates the
 * copy; later ones hand it the newer contest and redraw. Each change goes through
 * SelectLineupCardFor, which redraws the lineup and sets the card list to the slot that comes
 * next. Saving and leaving both drop the copy, while countdowns, popups and taps may still call
 * back, so the handlers test lineup before they read it.
 */
#include "app/contests/lineup/ContestLineupEditorController.h"

#include "app/contests/lineup/ContestCardSelectionController.h"
#include "app/contests/lineup/ContestLineupEditorView.h"
#include "app/core/text/TermLookup.h"
#include "app/routes/LayoutDefinitions.h"
#include "app/services/AnalyticsConstants.h"
#include "app/ui/loading/LoadingLease.h"
#include "app/ui/navigation/Navigator.h"
#include "engine/scene/ComponentTable.h"

namespace Corvid {
COMPONENT(ContestLineupEditorController, BASE(UpdateableScreenControllerBase), FIELD(contestLineupEditorView),
          FIELD(contestCardSelectionController))

void ContestLineupEditorController::OnScreenCreated() {
  ContestsControllerBase::OnScreenCreated();
  Listen(contestCardSelectionController->CardSelected, &ContestLineupEditorController::OnCardSelected);
  Listen(contestCardSelectionController->Shrunk, &ContestLineupEditorController::BringSlotIntoView);
  Listen(contestLineupEditorView->SlotSelected, &ContestLineupEditorController::OnSlotSelected);
  Listen(contestLineupEditorView->SlotClearClicked, &ContestLineupEditorController::OnSlotClearClicked);
  Listen(contestLineupEditorView->SlotCardClicked, &ContestLineupEditorController::OnSlotCardClicked);
  Listen(contestLineupEditorView->Confirmed, &ContestLineupEditorController::OnConfirmed);
  Listen(contestLineupEditorView->Cleared, &ContestLineupEditorController::OnCleared);
}

void ContestLineupEditorController::Initialize(const ContestLineupEditorInitializationData& data) {
  contestId = data.ContestId;
  slotIndex = data.SlotIndex;
  navigateToLineupOnConfirm = data.NavigateToLineupOnConfirm;
  // Without a lineup the next UpdateDataAsync builds one for the new contest and applies
  // slotIndex. A lineup that was kept would only follow the new contest and ignore the index.
  lineup.reset();
}

// Going back leads from the list of all cards to the lineup first.
Task<bool> ContestLineupEditorController::TryHaltAsync() {
  co_return !contestCardSelectionController->Shrink();
}

// ---- The contest

void ContestLineupEditorController::ShowDataLoading() {
  // A lineup with changes stays on the screen during a reload. The countdown that
  // OnCanvasInvisible stopped is set again by ShowLineup once the data has come.
  if (lineup) return;
  start.Stop();
  contestCardSelectionController->CancelSelection();
  contestLineupEditorView->ShowLoading();
}

Task<bool> ContestLineupEditorController::UpdateDataAsync(std::stop_token cancellationToken) {
  const auto result = co_await contestsService->GetJoinedContestsDetailedInfo({contestId}, cancellationToken);
  if (!CheckEntry(result)) co_return false;
  const auto contest = result.Value.front();
  // Another delayed update is planned only for a contest that is still open. The method goes on
  // after a message too: the lineup is filled in as usual, and is dropped when the message's
  // callback calls Leave.
  if (!TellWhyClosed(*contest)) RestartDelayedUpdateData(false);
  UpdateAtStart({contest->ContestDefinition->Time});
  // Later loads use ShowLineup rather than SelectLineupCardFor, so the selected slot and the card
  // list stay as the user left them.
  if (lineup) {
    lineup->Follow(contest);
    ShowLineup();
    co_return true;
  }
  lineup.emplace(contest);
  // The index comes from outside and may not fit: with 5 slots, 0 to 4 select one, while 5, a
  // negative number or none at all leads to no selection. It is turned into the slot's id here,
  // since selection goes by id from then on.
  const bool hasSlot = slotIndex && *slotIndex >= 0 && *slotIndex < std::ssize(contest->LineupSlots);
  SelectLineupCardFor(hasSlot ? std::optional(contest->LineupSlots[size_t(*slotIndex)].Id) : std::nullopt);
  co_return true;
}

// Returns true when the user has been told something, and false when the contest gives no reason
// to leave. The order of the cases matters: a contest whose rewards are CLAIMABLE or further is
// usually past IN_PROGRESS as well, and must be caught first to get the message about its results.
bool ContestLineupEditorController::TellWhyClosed(const IJoinedContestDetailedInfo& contest) {
  const IContestInfo& definition = *contest.ContestDefinition;
  const auto leave = [this] { Leave(); };
  if (definition.State == ContestState::CANCELLED) {
    TellCancelled(leave);
  } else if (contest.RewardState >= ContestRewardState::CLAIMABLE) {
    ContestProgress::MarkAsTold(definition.Id);
    Tell("Contests/FINISHED", "Contests/MSG_VIEW_RESULTS_HERE", leave);
  } else if (definition.State > ContestState::IN_PROGRESS) {
    Tell("Contests/FINISHED", "Contests/MSG_CONTEST_ENDED", leave);
  } else if (definition.IsStarted() && !contest.IsLineupEditable()) {
    // Having started is not enough to close the editor, because some contests still allow changes
    // while they run.
    TellStarted();
  } else {
    return false;
  }
  return true;
}

void ContestLineupEditorController::TellStarted() {
  Tell("Contests/REASSIGNMENT_FORBIDDEN", "Contests/MSG_CONTEST_ALREADY_STARTED", [this] { Leave(); });
}

// The start of the contest changes what may still be swapped, and at what cost.
void ContestLineupEditorController::AwaitStart() {
  // Every redraw comes through here, so the old countdown goes first. Otherwise it would remain
  // when newer data has the contest already started.
  start.Stop();
  const IContestInfo& definition = *lineup->GetContest().ContestDefinition;
  if (!definition.IsStarted()) start.Until(definition.Time, {}, [this] { OnContestStarted(); });
}

void ContestLineupEditorController::OnContestStarted() {
  // The lineup may have been saved or dropped while the countdown ran.
  if (!lineup) return;
  if (!lineup->GetContest().IsLineupEditable()) TellStarted();
  // Redrawn whether or not the message was shown, because the caption, the locked slots and the
  // confirm button depend on the contest having started or being editable.
  ShowLineup();
}

void ContestLineupEditorController::ShowLineup() {
  contestLineupEditorView->Show(*lineup, selectedSlot);
  AwaitStart();
}

// ---- The slots

void ContestLineupEditorController::SelectLineupCardFor(std::optional<int> slotId) {
  if (!lineup) return;
  // Set before ShowLineup, which passes it on to the view.
  selectedSlot = slotId;
  ShowLineup();
  const IContestSlotInfo* slot = slotId ? lineup->FindSlot(*slotId) : nullptr;
  // No id, or one that FindSlot doesn't know, means that there is nothing to pick a card for.
  if (!slot) return contestCardSelectionController->CancelSelection();
  const IJoinedContestDetailedInfo& contest = lineup->GetContest();
  // The ids of the assigned cards are handed over anew each time, since every change to the lineup
  // alters them.
  contestCardSelectionController->SelectCardFor(*slot, lineup->GetAssignedCardIdList(),
                                                contest.CardInstanceLimit, contest.MaxCardBoost);
  BringSlotIntoView();
}

void ContestLineupEditorController::BringSlotIntoView() {
  // Also runs when the card list shrinks, and then there may be no lineup or no selected slot.
  if (lineup && selectedSlot) contestLineupEditorView->BringIntoView(lineup->FindIndex(*selectedSlot));
}

void ContestLineupEditorController::OnCardSelected(int slotId, const Card& card) {
  if (!lineup) return;
  lineup->UpdateLineupSlotInfo(slotId, card);
  // The card goes in first, so that GetNextSlotToEdit chooses from the lineup as it now stands.
  SelectLineupCardFor(lineup->GetNextSlotToEdit(slotId));
}

void ContestLineupEditorController::OnSlotClearClicked(const IContestSlotInfo& slot) {
  if (!lineup) return;
  lineup->UpdateLineupSlotInfo(slot.Id, nullptr);
  // The emptied slot becomes the selected one, so a card picked next goes into it.
  SelectLineupCardFor(slot.Id);
}

void ContestLineupEditorController::OnCleared() {
  if (!lineup || lineup->IsEmpty()) return;
  lineup->Clear();
  SelectLineupCardFor(lineup->GetSlots().front().Id);
}

void ContestLineupEditorController::OnSlotCardClicked(const IContestSlotInfo& slot, const Card&) {
  if (lineup) ShowCardDetails(lineup->GetSlots(), slot);
}

// ---- Saving

void ContestLineupEditorController::OnConfirmed() {
  if (!lineup) return;
  // No delayed update comes in while the question is open; cancelling it plans one again.
  StopDelayedUpdateData();
  // Without changes there is nothing to send, and confirming simply leaves the screen.
  if (lineup->GetChangedSlotCount() == 0) return Leave();
  const IContestInfo& definition = *lineup->GetContest().ContestDefinition;
  // The question is asked only when swaps are limited and the contest has started. With a limit of
  // 3 before the start, or with no limit at all, the lineup is saved straight away.
  if (!definition.CardSwapLimit || !definition.IsStarted()) return Forget(AssignLineupSlotsAsync());
  std::string question = TermLookup::Get("Contests/MSG_SURE_TO_CHANGE_LINEUP");
  // With 2 free slots the question is preceded by the plural term for 2 and a space; with none it
  // stands alone.
  if (const int free = lineup->GetFreeSlotCount(); free > 0)
    question = TermLookup::GetPlural("Contests/FREE_SLOTS_PLURAL", free) + " " + question;
  ShowConfirmation({.title = TermLookup::Get("Contests/CONFIRM_LINEUP"),
                    .message = question,
                    .onConfirmed = [this] { Forget(AssignLineupSlotsAsync()); },
                    .onCanceled = [this] { RestartDelayedUpdateData(false); },
                    .confirmText = "Common/Yes",
                    .cancelText = "Common/Cancel"});
}

Task<> ContestLineupEditorController::AssignLineupSlotsAsync() {
  if (!lineup) co_return;
  // The member may be changed or reset during the wait below. The copy keeps what was sent, and
  // contest, which is read from it, stays valid until the coroutine ends.
  const EditableLineup saved = *lineup;
  const IJoinedContestDetailedInfo& contest = saved.GetContest();
  // Noted before the wait, so the event tracked afterwards goes by the state in which the user
  // confirmed.
  const bool isCharged = contest.IsCharged();
  LoadingLease loading;
  const auto result = co_await contestsService->AssignLineupSlots(contest.InstanceId, saved.GetCardsBySlot(),
                                                                  saved.GetNewCards());
  // Released by hand, as the lease would otherwise last until the end of the coroutine, over the
  // error message or the change of screen.
  loading.Release();
  // A refusal doesn't touch lineup here, so the user's changes are still there to be corrected.
  if (result.Code != AssignLineupSlotsResultCode::SUCCESS) co_return ShowAssignError(result);

  const IContestInfo& definition = *contest.ContestDefinition;
  if (isCharged)
    TrackContestEvent(AnalyticsConstants::CONTESTS_LINEUP_CONFIRM_EDIT, definition.Id);
  else
    TrackContestEvent(AnalyticsConstants::CONTESTS_LINEUP_CONFIRM_LINEUP, definition.Id,
                      {AnalyticsConstants::CONTEST_STARTED, definition.IsStarted() ? "True" : "False"});
  OnLineupChanged(contest);
}

// A user who has gone on to another screen stays there, and finds the contest loaded anew on coming back.
void ContestLineupEditorController::OnLineupChanged(const IJoinedContestDetailedInfo& contest) {
  // The next load builds a new lineup from the contest as saved. The argument must not belong to
  // the member that is reset here; AssignLineupSlotsAsync passes the contest of its own copy.
  lineup.reset();
  if (!IsCanvasVisible()) return;
  if (!navigateToLineupOnConfirm) return Leave();
  const IContestInfo& definition = *contest.ContestDefinition;
  // The editor is taken off the stack, so going back from the lineup doesn't lead into it again.
  Navigator::Open(
      LayoutDefinitions::GetJoinedContestScreen(LayoutDefinitions::JoinedContestScreenTab::LINEUP,
                                                definition.Id, definition.SeasonType, definition.Season),
      {.removeCurrentFromStack = true});
}

// The servers refuse a lineup in the same words whether the contest is over or was cancelled.
Task<> ContestLineupEditorController::TellOfEnd() {
  LoadingLease loading;
  const auto found = co_await contestsService->GetJoinedContestsDetailedInfo({contestId});
  loading.Release();
  // TellWhyClosed finds the exact reason in the fresh data and tells it. If that data gives no
  // reason although the lineup was refused, the general message below follows, and closing it
  // leaves the screen too.
  if (!CheckError(found, "look what became of a contest") || TellWhyClosed(*found.Value.front())) co_return;
  ShowError(AssignLineupSlotsResultCode::ALREADY_FINISHED, {},
            TermLookup::Get("Contests/MSG_CONTEST_ENDED_TO_EDIT"), [this] { Leave(); });
}

void ContestLineupEditorController::ShowAssignError(
    const ServiceResult<bool, AssignLineupSlotsResultCode>& result) {
  using enum AssignLineupSlotsResultCode;
  // Captures result by reference, which is fine as long as refuse is called only before this
  // method returns.
  const auto refuse = [&](const char* term) { ShowError(result.Code, {}, TermLookup::Get(term)); };
  switch (result.Code) {
    case NOT_ENOUGH_SWAPS:
      return refuse("Contests/MSG_REDUCE_YOUR_CHANGES");
    case ALREADY_FINISHED:
      return Forget(TellOfEnd());
    case INELIGIBLE_BOOST:
      return refuse("Contests/MSG_EXCEEDED_BOOST_LIMIT");
    case OUT_OF_CARD_INSTANCE_LIMIT:
      return refuse("Contests/MSG_EXCEEDED_DUPLICATE_CARDS");
    case MISSING_CARD:
      return refuse("Contests/MSG_MISSING_CARD");
    default:
      CheckError(result, "update lineup slots");
  }
}

void ContestLineupEditorController::Leave() {
  // Dropped before the way back begins, so a late tap or countdown finds no lineup and does
  // nothing.
  lineup.reset();
  contestCardSelectionController->Shrink();  // going back would only shrink the enlarged list
  NavigateBack();
}
}  // namespace Corvid
