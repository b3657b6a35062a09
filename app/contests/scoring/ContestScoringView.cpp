/*
 * Shows the score in a contest and the events behind it, filtered by the sign of their points. The
 * contest kept by Show is the gate for user input: clicks and filter choices are passed on while
 * it is set, and Hide clears it. A chosen filter goes out as an event and takes effect when Show
 * is called with it.
 */
#include "app/contests/scoring/ContestScoringView.h"

#include "app/contests/scoring/ContestEventLists.h"
#include "app/contests/screens/JoinedContestInfoView.h"
#include "app/core/text/TermLookup.h"
#include "engine/scene/ComponentTable.h"
#include "engine/ui/Text.h"
#include "engine/ui/controls/Button.h"

namespace Corvid {
COMPONENT(ContestScoringView, FIELD(scoreText), FIELD(scoreTemplate), FIELD(scoreTerm), FIELD(noScoresText),
          FIELD(contestEventsView), FIELD(filterView), FIELD(seeEventsScoringButton),
          METHOD(OnSeeScheduleSelected), BASE(LoadableView))

static bool IsListed(const IContestEventInfo& event, ContestPointsFilterType filter) {
  // Of events with 2, 0 and -1 points, POSITIVE lists the first and NEGATIVE the last. The one
  // with 0 appears under ALL alone.
  switch (filter) {
    case ContestPointsFilterType::ALL:
      return true;
    case ContestPointsFilterType::POSITIVE:
      return event.Points > 0;
    case ContestPointsFilterType::NEGATIVE:
      return event.Points < 0;
  }
  return false;
}

void ContestScoringView::OnCreated() {
  Check(scoreText, "scoreText");
  Check(contestEventsView, "contestEventsView");
  if (Check(filterView, "filterView"))
    Listen(filterView->FilterTypeSelected, &ContestScoringView::OnPointsFilterTypeSelected);
  if (Check(seeEventsScoringButton, "seeEventsScoringButton"))
    Listen(seeEventsScoringButton->Clicked, &ContestScoringView::OnSeeEventsScoringSelected);
}

void ContestScoringView::Show(std::shared_ptr<const IContestScoringInfo> scoring,
                              ContestPointsFilterType filter) {
  ShowContent();
  contest = scoring ? scoring->ContestInfo : nullptr;
  // A contest implies a scoring, so the score is read without a further null check. Without a
  // contest the placeholder text stands in for it.
  const std::string score = contest ? GetScoreText(scoring->Score, noScoresText) : noScoresText;
  scoreText.Try(&Text::SetText, Format(scoreTemplate, TermLookup::Get(scoreTerm), score));
  if (filterView) filterView->Show(filter);
  if (contest)
    ShowEvents(*scoring, filter);
  else
    contestEventsView.Try(&ContestEventsAutoScrollView::Hide);
}

void ContestScoringView::ShowEvents(const IContestScoringInfo& scoring, ContestPointsFilterType filter) {
  if (!contestEventsView) return;
  // The exchange stores the new filter and yields the old one. Going from ALL to POSITIVE resets
  // the scroll position, but a later update that still has POSITIVE doesn't.
  if (std::exchange(shownFilter, filter) != filter) contestEventsView->ResetLastScrollPosition();
  // The events are filtered into a new list, as the scoring is shared with the controller, which
  // needs all of them for the next filter.
  ContestEvents events;
  std::ranges::copy_if(scoring.Events, std::back_inserter(events),
                       [&](const IContestEventInfo& event) { return IsListed(event, filter); });
  // Needs the contest to be set, which Show has checked. The flag is true for states that come
  // after SCORING, so it depends on the order of ContestState.
  contestEventsView->Show(std::move(events), contest->State > ContestState::SCORING);
}

void ContestScoringView::Hide() {
  contest = nullptr;
  contestEventsView.Try(&ContestEventsAutoScrollView::Hide);
  filterView.Try(&ContestPointsFilterView::Hide);
  LoadableView::Hide();
}

void ContestScoringView::OnSeeScheduleSelected() {
  if (contest) SeeScheduleSelected.Raise(*contest);
}

void ContestScoringView::OnSeeEventsScoringSelected() {
  if (contest) SeeEventsScoringSelected.Raise(*contest);
}

void ContestScoringView::OnPointsFilterTypeSelected(ContestPointsFilterType type) {
  if (contest) PointsFilterTypeSelected.Raise(type);
}
}  // namespace Corvid
