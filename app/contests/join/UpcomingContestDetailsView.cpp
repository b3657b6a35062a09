/*
 * Adds the cost and the join button to what the base view shows of a contest. Show fills the base
 * part first, then switches between the objects for free and paid contests; a press of the button
 * leaves as JoinSelected with the base view's current contest.
 */
#include "app/contests/join/UpcomingContestDetailsView.h"

#include "app/contests/info/CostView.h"
#include "engine/scene/ComponentTable.h"
#include "engine/scene/SceneObject.h"
#include "engine/ui/controls/Button.h"

namespace Corvid {
COMPONENT(UpcomingContestDetailsView, FIELD(joinButton), FIELD(costView), FIELD(objectsToShowOnFree),
          FIELD(objectsToShowOnPaid), BASE(ContestDetailsView))

void UpcomingContestDetailsView::OnCreated() {
  ContestDetailsView::OnCreated();
  Check(costView, "costView");
  if (Check(joinButton, "joinButton")) Listen(joinButton->Clicked, &UpcomingContestDetailsView::OnJoin);
}

void UpcomingContestDetailsView::Show(const Contest& shown, Games games) {
  // The third argument selects the base class's overload; with two, this method would call itself.
  Show(shown, std::move(games), false);
  const bool isPaid = shown && IsPaid(shown->Cost);
  for (const Ref<SceneObject>& object : objectsToShowOnFree) object.Show(!isPaid);
  for (const Ref<SceneObject>& object : objectsToShowOnPaid) object.Show(isPaid);
  // Without a contest isPaid is false too, so the objects for free contests appear while the cost
  // is hidden.
  if (shown && costView)
    costView->Show(shown->Cost);
  else
    costView.Show(false);
}

void UpcomingContestDetailsView::Hide() {
  costView.Show(false);
  ContestDetailsView::Hide();
}

void UpcomingContestDetailsView::OnJoin() {
  if (GetContest()) JoinSelected.Raise(GetContest());
}
}  // namespace Corvid
