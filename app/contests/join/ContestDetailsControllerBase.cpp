#include "app/contests/join/ContestDetailsControllerBase.h"

#include "app/contests/join/ContestDetailsView.h"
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
  Listen(view->SeeEligibleCardsSelected, &Self::OnSeeEligibleCardsSelected);
  Listen(view->SeePrizesSelected, &Self::OnSeePrizesSelected);
  Listen(view->SeeScheduleSelected, &Self::OnSeeScheduleSelected);
  Listen(view->FeedSelected, &Self::OnFeedSelected);
}

void ContestDetailsControllerBase::ShowDataLoading() {
  GetContestDetailsView().Try(&ContestDetailsView::ShowLoading);
}

void ContestDetailsControllerBase::OnCanvasInvisible() {
  GetContestDetailsView().Try(&ContestDetailsView::Hide);
}

void ContestDetailsControllerBase::TrackDetailsEvent(const char* eventKey,
                                                     const IContestInfo& contest) const {
  TrackContestEvent(eventKey, contest.Id, {"contest_joined", IsJoined() ? "True" : "False"});
}

void ContestDetailsControllerBase::OnFeedSelected(const IContestInfo& contest) {
  if (!feedComingSoonViewTemplate) return;
  TrackDetailsEvent(AnalyticsConstants::CONTESTS_CONTEST_DETAILS_FEED_CLICKED, contest);
  PopupManager::Instance()->InstantiateAttachTemplateWindowPopup(feedComingSoonViewTemplate);
}
}  // namespace Corvid
