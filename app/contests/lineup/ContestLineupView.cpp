/*
 * Fills the contest's info and its slots from one IJoinedContestDetailedInfo, and passes on what
 * the user does there as events of its own. OnCreated connects the child views, Show hands them
 * the contest, and Hide hides them before the base.
 */
#include "app/contests/lineup/ContestLineupView.h"

#include "app/contests/lineup/ContestLineupSlotsView.h"
#include "app/contests/screens/JoinedContestInfoView.h"
#include "engine/scene/ComponentTable.h"
#include "engine/ui/controls/Button.h"

namespace Corvid {
COMPONENT(ContestLineupView, BASE(LoadableView), FIELD(contestInfoView), FIELD(contestLineupSlotsView),
          FIELD(editButton))

void ContestLineupView::OnCreated() {
  if (Check(contestInfoView, "contestInfoView"))
    Listen(contestInfoView->SeeScheduleSelected, &ContestLineupView::OnSeeSchedule);
  if (Check(editButton, "editButton")) Listen(editButton->Clicked, &ContestLineupView::OnEdit);
  // Stands last because it leaves the method: the listeners below need the slots view, while those
  // above work without it.
  if (!Check(contestLineupSlotsView, "contestLineupSlotsView")) return;
  Listen(contestLineupSlotsView->SlotSelected, &ContestLineupView::OnSlotSelected);
  Listen(contestLineupSlotsView->CardClicked, &ContestLineupView::OnCardClicked);
}

void ContestLineupView::Show(const IJoinedContestDetailedInfo& contest) {
  using enum ContestLineupSlotsViewState;
  ShowContent();
  if (contestInfoView) contestInfoView->Show(contest);
  const bool isEditable = contest.IsLineupEditable();
  // No selected slot is passed, so in an editable lineup the empty slots can be chosen and the
  // filled ones can't.
  if (contestLineupSlotsView)
    contestLineupSlotsView->Show(contest.LineupSlots, isEditable ? SELECTABLE : UNSELECTABLE);
  editButton.Try(&Button::SetInteractable, isEditable);
}

void ContestLineupView::Hide() {
  contestInfoView.Try(&JoinedContestInfoView::Hide);
  contestLineupSlotsView.Try(&ContestLineupSlotsView::Hide);
  LoadableView::Hide();
}
}  // namespace Corvid
