/*
 * Fills the parts of a contest's details and passes clicks on its buttons to listeners, along with
 * the contest. Show keeps the contest and Hide drops it, and GetContest tells others which of the
 * two came last.
 */
#include "app/contests/join/ContestDetailsView.h"

#include "app/contests/games/ContestGamesView.h"
#include "app/contests/info/ContestInfoView.h"
#include "engine/scene/ComponentTable.h"
#include "engine/scene/SceneObject.h"
#include "engine/ui/Text.h"
#include "engine/ui/controls/Button.h"

namespace Corvid {
COMPONENT(ContestDetailsView, FIELD(contestInfoView), FIELD(seePrizesButton), FIELD(seeScheduleButton),
          FIELD(seeEligibleCardsButton), FIELD(feedCardsButton), FIELD(detailsText), FIELD(swapCountText),
          FIELD(contestGamesView), FIELD(objectsToShow), FIELD(objectsToHide), BASE(LoadableView))

void ContestDetailsView::OnCreated() {
  Check(contestInfoView, "contestInfoView");
  Check(detailsText, "detailsText");
  Check(swapCountText, "swapCountText");
  Check(contestGamesView, "contestGamesView");
  using Self = ContestDetailsView;
  // Binds a button to one of the view's events. A button that is missing is skipped, and the
  // others still work.
  const auto pass = [this](const Ref<Button>& button, const char* field,
                           Engine::Event<const IContestInfo&> Self::* event) {
    if (!Check(button, field)) return;
    button->Clicked.Add(this, [this, event] {
      // The contest is looked up at the click and not when the button is bound, so the listener
      // gets the one shown now.
      if (contest) (this->*event).Raise(*contest);
    });
  };
  pass(seePrizesButton, "seePrizesButton", &Self::SeePrizesSelected);
  pass(seeScheduleButton, "seeScheduleButton", &Self::SeeScheduleSelected);
  pass(seeEligibleCardsButton, "seeEligibleCardsButton", &Self::SeeEligibleCardsSelected);
  pass(feedCardsButton, "feedCardsButton", &Self::FeedSelected);
}

void ContestDetailsView::Show(const Contest& shown, Games games, bool completed) {
  ShowContent();
  contest = shown;
  for (const Ref<SceneObject>& object : objectsToShow) object.Show();
  // Hiding comes second, so an object in both lists ends up hidden.
  for (const Ref<SceneObject>& object : objectsToHide) object.Show(false);
  if (contestInfoView) contestInfoView->Show(contest, completed);
  // `contest` may be null here, and then the feed button is hidden and the texts are blank or
  // dashes.
  feedCardsButton.Show(contest && contest->HasComments);
  detailsText.Try(&Text::SetText, contest ? contest->Description : "");
  swapCountText.Try(&Text::SetText, contest ? GetSwapsLeftText(*contest) : "---");
  if (contestGamesView) contestGamesView->Show(std::move(games));
}

void ContestDetailsView::Hide() {
  LoadableView::Hide();
  contestInfoView.Try(&ContestInfoView::Hide);
  contestGamesView.Try(&ContestGamesView::Hide);
  contest = nullptr;
}
}  // namespace Corvid
