/*
 * Keeps a contest, passes it to the info view, and raises SeeDetailsSelected with it on a click.
 * Before Show and after Hide there is no contest, and a click does nothing.
 */
#include "app/contests/screens/ContestViewBase.h"

#include "app/contests/info/ContestInfoView.h"
#include "engine/scene/ComponentTable.h"
#include "engine/ui/controls/Button.h"

namespace Corvid {
COMPONENT(ContestViewBase, FIELD(contestInfoView), FIELD(seeDetailsButton))

void ContestViewBase::OnCreated() {
  Check(contestInfoView, "contestInfoView");
  if (seeDetailsButton) seeDetailsButton->Clicked.Add(this, &ContestViewBase::SeeDetails);
}

void ContestViewBase::SeeDetails() {
  if (data) SeeDetailsSelected.Raise(*data);
}

void ContestViewBase::Show(std::shared_ptr<const IContestInfo> contest) {
  Component::Show(true);
  // The argument is empty after the move, so the info view is given the member.
  data = std::move(contest);
  if (contestInfoView) contestInfoView->Show(data);
}

void ContestViewBase::Hide() {
  Component::Show(false);
  contestInfoView.Try(&ContestInfoView::Hide);
  data = nullptr;
}
}  // namespace Corvid
