/*
 * Fills a contest's summary from its data. Show passes the contest to the title view, then either
 * fills the remaining parts or, without a contest, puts placeholders in their stead.
 * ShowContestStart is a free function that sets up whichever countdown it is given.
 */
#include "app/contests/info/ContestInfoView.h"

#include "app/contests/info/ContestPrizeInfoView.h"
#include "app/contests/info/ContestTitleView.h"
#include "app/core/text/TermLookup.h"
#include "app/ui/formatting/RichTextExtensions.h"
#include "app/ui/widgets/figures/TimeoutView.h"
#include "app/ui/widgets/pictures/ImageView.h"
#include "engine/scene/ComponentTable.h"
#include "engine/ui/Text.h"

namespace Corvid {
COMPONENT(ContestInfoView, FIELD(contestTitleView), FIELD(prizeImageView), FIELD(prizeInfoView),
          FIELD(timeoutView), FIELD(playerCountText), FIELD(shortDescriptionText), FIELD(swapCountText),
          FIELD(swapCountTextTemplate))

void ShowContestStart(const Ref<TimeoutView>& countdown, const IContestInfo& contest) {
  if (!countdown) return;
  // A start at the greatest possible time gets no countdown.
  if (contest.Time == DateTime::Greatest()) return countdown->Hide();
  // Relies on the order of ContestState: the states after RANKING count as completed. The template
  // is set before the countdown starts, so it is there even if the time has already passed.
  countdown->SetTimedOutTemplate(contest.State > ContestState::RANKING ? "Common/STATUS_COMPLETED"
                                                                       : "Contests/IN_PROGRESS");
  countdown->SetTime(contest.Time);
  countdown->StartTimeout();
}

// A missing part doesn't stop the view, as later uses go through Try or a null check.
void ContestInfoView::OnCreated() {
  Check(contestTitleView, "contestTitleView");
  Check(prizeImageView, "prizeImageView");
  Check(prizeInfoView, "prizeInfoView");
  Check(timeoutView, "timeoutView");
  Check(playerCountText, "playerCountText");
  Check(shortDescriptionText, "shortDescriptionText");
  Check(swapCountText, "swapCountText");
}

void ContestInfoView::Show(const std::shared_ptr<const IContestInfo>& contest, bool completed) {
  Component::Show(true);
  // Comes before the null check, so the title view is also told when there is no contest.
  if (contestTitleView) contestTitleView->Show(contest, completed);
  if (!contest) return ShowInvalidData();
  ShowPrize(*contest);
  ShowContestStart(timeoutView, *contest);
  playerCountText.Try(&Text::SetText, std::to_string(contest->PlayerCount));
  shortDescriptionText.Try(&Text::SetText, contest->ShortDescription);
  // Also brings the label back after a contest that had no description.
  shortDescriptionText.Show(!contest->ShortDescription.empty());
  if (swapCountText) RichTextExtensions::SetTextWithEvent(swapCountText, GetSwapCountText(*contest));
}

std::string ContestInfoView::GetSwapCountText(const IContestInfo& contest) const {
  const std::string text = TermLookup::Get(swapCountTextTemplate), swapsLeft = GetSwapsLeftText(contest);
  // A term "Swaps: {0}" with "3" gives "Swaps: 3". A term without the placeholder is dropped, and
  // the swaps text stands alone.
  return text.find("{0}") == text.npos ? swapsLeft : Format(text, swapsLeft);
}

void ContestInfoView::ShowPrize(const IContestInfo& contest) {
  // The picture and the prize info exclude each other. Each branch hides the other view, which an
  // earlier contest may have left showing.
  if (contest.PrizeImage.empty()) {
    prizeImageView.Try(&ImageView::Hide);
    if (prizeInfoView) prizeInfoView->Show(contest.Prize);
  } else {
    prizeInfoView.Try(&ContestPrizeInfoView::Hide);
    if (prizeImageView) prizeImageView->Show(contest.PrizeImage);
  }
}

void ContestInfoView::ShowInvalidData() {
  // The picture is shown with an empty address, whereas the prize info and the countdown are
  // hidden.
  if (prizeImageView) prizeImageView->Show("");
  prizeInfoView.Try(&ContestPrizeInfoView::Hide);
  timeoutView.Try(&TimeoutView::Hide);
  for (const Ref<Text>& label : {playerCountText, shortDescriptionText, swapCountText})
    label.Try(&Text::SetText, "---");
}

void ContestInfoView::Hide() {
  Component::Show(false);
  // The nested views are told to hide as well. The labels keep their text until the next Show.
  contestTitleView.Try(&ContestTitleView::Hide);
  prizeImageView.Try(&ImageView::Hide);
  prizeInfoView.Try(&ContestPrizeInfoView::Hide);
  timeoutView.Try(&TimeoutView::Hide);
}
}  // namespace Corvid
