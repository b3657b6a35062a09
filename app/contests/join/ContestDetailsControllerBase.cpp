/*
 * Ties the events of a details view to handlers, and decides when that view shows loading or is
 * hidden. The view comes from the derived controller through GetContestDetailsView, and whether it
 * holds a contest settles both questions.
 */
#include "app/contests/join/ContestDetailsControllerBase.h"

#include "app/contests/join/ContestDetailsView.h"
#include "app/services/AnalyticsConstants.h"
#include "app/ui/popups/PopupManager.h"
#include "engine/scene/ComponentTable.h"
#include "engine/ui/layout/Rectangle.h"

namespace Corvid {
COMPONENT(ContestDetailsControllerBase, FIELD(feedComingSoonViewTemplate),
          BASE(UpdateableScreenControllerBase))

void ContestDetailsControllerBase::OnScreenCreated() {
  ContestsControllerBase::OnScreenCreated();
  Check(feedComingSoonViewTemplate, "feedComingSoonViewTemplate");
  const Ref<ContestDetailsView> view = GetContestDetailsView();
  if (!view) return;
  using Self = ContestDetailsControllerBase;
  // Pointers to virtual methods call the override, so the first three events reach the derived
  // controller. Only the feed is handled here.
  Listen(view->SeeEligibleCardsSelected, &Self::OnSeeEligibleCardsSelected);
  Listen(view->SeePrizesSelected, &Self::OnSeePrizesSelected);
  Listen(view->SeeScheduleSelected, &Self::OnSeeScheduleSelected);
  Listen(view->FeedSelected, &Self::OnFeedSelected);
}

// Details that are shown stay while they are loaded anew: who comes back from the prizes finds them where
// they were.
void ContestDetailsControllerBase::ShowDataLoading() {
  const Ref<ContestDetailsView> view = GetContestDetailsView();
  if (view && !view->GetContest()) view->ShowLoading();
}

void ContestDetailsControllerBase::OnCanvasInvisible() {
  const Ref<ContestDetailsView> view = GetContestDetailsView();
  // Hide would drop the view's contest. One that is shown is kept, so ShowDataLoading still finds
  // it when the screen comes back.
  if (view && !view->GetContest()) view->Hide();
}

void ContestDetailsControllerBase::TrackDetailsEvent(const char* eventKey,
                                                     const IContestInfo& contest) const {
  TrackContestEvent(eventKey, contest.Id,
                    {AnalyticsConstants::CONTEST_JOINED, IsJoined() ? "True" : "False"});
}

void ContestDetailsControllerBase::OnFeedSelected(const IContestInfo& contest) {
  // Without the template there is no popup to open, so no click is reported either.
  if (!feedComingSoonViewTemplate) return;
  TrackDetailsEvent(AnalyticsConstants::CONTESTS_CONTEST_DETAILS_FEED_CLICKED, contest);
  PopupManager::Instance()->InstantiateAttachTemplateWindowPopup(feedComingSoonViewTemplate);
}
}  // namespace Corvid
