/*
 * Shows the user's lineup in a contest they have joined and leads from it to the editor, the
 * schedule and the details of a card. Initialize takes the contest's id and forgets the contest
 * before it; UpdateDataAsync fetches the contest into data, and ShowContest draws the lineup and
 * the feed from there. The handlers for the user's taps read the same data and do nothing while it
 * is null. A countdown to the contest's start calls ShowContest again without a new request.
 */
#include "app/contests/lineup/ContestLineupController.h"

#include "app/contests/lineup/ContestFeedController.h"
#include "app/contests/lineup/ContestLineupView.h"
#include "app/routes/LayoutDefinitions.h"
#include "app/ui/navigation/Navigator.h"
#include "engine/scene/ComponentTable.h"

namespace Corvid {
COMPONENT(ContestLineupController, BASE(UpdateableScreenControllerBase), FIELD(contestLineupView),
          FIELD(feedController))

void ContestLineupController::OnScreenCreated() {
  ContestsControllerBase::OnScreenCreated();
  Listen(contestLineupView->EditSelected, &ContestLineupController::OnEditSelected);
  Listen(contestLineupView->SeeScheduleSelected, &ContestLineupController::OnSeeScheduleSelected);
  Listen(contestLineupView->SlotSelected, &ContestLineupController::OnSlotSelected);
  Listen(contestLineupView->SlotCardClicked, &ContestLineupController::OnSlotCardClicked);
}

void ContestLineupController::Initialize(const std::string& initializerData) {
  contestId = initializerData;
  // With data null, ShowDataLoading shows the loading state rather than the lineup of the previous
  // id.
  data = nullptr;
  progress.Reset();
}

// Going back makes enlarged comments small first.
Task<bool> ContestLineupController::TryHaltAsync() {
  // On an invisible canvas Shrink isn't called at all, and the answer is true at once.
  co_return !(IsCanvasVisible() && feedController->Shrink());
}

// ---- The contest

// A lineup that is known is shown while it is loaded anew, and stays when that fails.
void ContestLineupController::ShowDataLoading() {
  if (data) return ShowContest();
  // A countdown left over from the previous contest would call ShowContest, which dereferences
  // data, and data is null here.
  start.Stop();
  contestLineupView->ShowLoading();
  feedController->Hide();
}

void ContestLineupController::OnCanvasInvisible() {
  // Left running, the countdown would show the view and the feed again on a canvas that nobody
  // sees. The contest itself is kept for the next ShowDataLoading.
  start.Stop();
  contestLineupView->Hide();
  feedController->Hide();
}

Task<bool> ContestLineupController::UpdateDataAsync(std::stop_token cancellationToken) {
  if (contestId.empty()) co_return false;
  const auto result = co_await contestsService->GetJoinedContestsDetailedInfo({contestId}, cancellationToken);
  if (!CheckEntry(result)) co_return false;
  data = result.Value.front();
  FollowContest(progress, data->ContestDefinition, data->RewardState);
  ShowContest();
  co_return true;
}

// The lineup is shown once more when the contest starts: fewer changes are possible from then on.
void ContestLineupController::ShowContest() {
  // A countdown set for older data must not outlive it: the start may have moved, or the contest
  // may have begun, in which case no new countdown replaces the old one.
  start.Stop();
  contestLineupView->Show(*data);
  feedController->Show(data->FeedSourceId);
  if (!data->ContestDefinition->IsStarted())
    start.Until(data->ContestDefinition->Time, {}, [this] { ShowContest(); });
}

// ---- What the user does

void ContestLineupController::OnEditSelected() {
  if (!data || !data->IsLineupEditable()) return;
  OpenEditor(AnalyticsConstants::CONTESTS_LINEUP_EDIT_LINEUP_CLICKED, FindFreeSlot(data->LineupSlots));
}

void ContestLineupController::OnSlotSelected(const IContestSlotInfo& slot) {
  if (!data || !data->IsLineupEditable()) return;
  const auto& slots = data->LineupSlots;
  // The editor is opened with a position, not with a slot's id: with the ids 7, 9 and 12, a tap on
  // 9 gives 1. An id that isn't found gives the number of slots, which the editor's range check
  // treats as no slot.
  OpenEditor(AnalyticsConstants::CONTESTS_LINEUP_EDIT_LINEUP_SLOT_CLICKED,
             int(std::ranges::find(slots, slot.Id, &IContestSlotInfo::Id) - slots.begin()));
}

// Dereferences data without a check, so callers must have made sure that there is a contest.
void ContestLineupController::OpenEditor(const char* eventKey, std::optional<int> slotIndex) {
  TrackContestEvent(eventKey, data->ContestDefinition->Id);
  Navigator::Open(
      LayoutDefinitions::GetContestLineupEditorScreen(data->ContestDefinition->Id, slotIndex, false));
}

void ContestLineupController::OnSeeScheduleSelected() {
  if (!data) return;
  TrackContestEvent(AnalyticsConstants::CONTESTS_LINEUP_SCHEDULE_CLICKED, data->ContestDefinition->Id);
  Navigator::Open(LayoutDefinitions::GetContestScheduleScreen(
      data->ContestDefinition->Id, LayoutDefinitions::ContestContestScheduleScreenType::JOINED_CONTEST));
}

void ContestLineupController::OnSlotCardClicked(const IContestSlotInfo& slot) {
  if (data) ShowCardDetails(data->LineupSlots, slot);
}
}  // namespace Corvid
