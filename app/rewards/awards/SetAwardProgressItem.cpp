/*
 * Binds one row to a progress model: Initialize fills the award view and the meter, and a click
 * runs a copy of the handler last given to SetCallbacks, so that handler may be replaced while it
 * runs.
 */
#include "app/rewards/awards/SetAwardProgressItem.h"

#include "app/rewards/awards/AwardItemView.h"
#include "app/ui/widgets/figures/ComplexMeter.h"
#include "engine/scene/ComponentTable.h"
#include "engine/ui/controls/Button.h"

namespace Corvid {
COMPONENT(SetAwardProgressItem, FIELD(awardView), FIELD(progressMeter), FIELD(button))

void SetAwardProgressItem::OnCreated() {
  Listen(button->Clicked, &SetAwardProgressItem::OnClick);
}

void SetAwardProgressItem::Initialize(const AwardProgressModel& progress) {
  awardView->Initialize(progress.Award);
  progressMeter->SetProgress(progress.Progress, progress.GetTotal());
}
}  // namespace Corvid
