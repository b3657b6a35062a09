/*
 * Writes a contest's title and the user's score, rank and swaps left into text labels. The
 * overloads of Show feed one another: those that take a whole contest or a scoring unpack it and
 * end in the last one, which fills the labels. If the scoring comes without contest info,
 * ShowInvalidData puts dashes there instead.
 */
#include "app/contests/screens/JoinedContestInfoView.h"

#include "app/ui/formatting/UIUtility.h"
#include "engine/scene/ComponentTable.h"
#include "engine/ui/Text.h"
#include "engine/ui/controls/Button.h"

namespace Corvid {
COMPONENT(JoinedContestInfoView, FIELD(titleText), FIELD(scoreText), FIELD(rankText), FIELD(swapCountText),
          FIELD(seeScheduleButton), FIELD(noScoresText))

std::string GetScoreText(double score) {
  return UIUtility::FormatRoundedNumber(score, 2, false, Half::Even);
}

// A score of 0 counts as a score and is written as one; just an empty optional gives the text for
// none.
std::string GetScoreText(const std::optional<double>& score, const std::string& none) {
  return score ? GetScoreText(*score) : none;
}

void JoinedContestInfoView::OnCreated() {
  Check(titleText, "titleText");
  Check(scoreText, "scoreText");
  Check(rankText, "rankText");
  Check(swapCountText, "swapCountText");
  // Tested without Check, unlike the labels, because a layout may do without this button.
  if (seeScheduleButton) Listen(seeScheduleButton->Clicked, &JoinedContestInfoView::OnSeeSchedule);
}

void JoinedContestInfoView::Show(const IJoinedContestInfo& contest) {
  Show(contest.ContestDefinition->Title, contest, *contest.ContestDefinition);
}

void JoinedContestInfoView::Show(const std::string& title, const IContestScoringInfo& scoring) {
  // The swaps are read from the contest info, so without it the whole view turns to dashes, even
  // the title that was passed in.
  if (!scoring.ContestInfo) return ShowInvalidData();
  Show(title, scoring, *scoring.ContestInfo);
}

void JoinedContestInfoView::Show(const std::string& title, const IStandingInfo& standing,
                                 const IContestCardsSwappingInfo& cardsSwapping) {
  Component::Show(true);
  titleText.Try(&Text::SetText, title);
  scoreText.Try(&Text::SetText, GetScoreText(standing.Score, noScoresText));
  rankText.Try(&Text::SetText, standing.Rank ? std::to_string(*standing.Rank) : noScoresText);
  swapCountText.Try(&Text::SetText, GetSwapsLeftText(cardsSwapping));
}

void JoinedContestInfoView::ShowInvalidData() {
  Component::Show(true);
  for (const Ref<Text>& label : {titleText, scoreText, rankText, swapCountText})
    label.Try(&Text::SetText, "---");
}
}  // namespace Corvid
