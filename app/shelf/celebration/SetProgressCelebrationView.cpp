/*
 * Fills the panel of one variant and moves its progress from the earlier count to the new one.
 * Everything goes through UpdateCompletion, which turns a share of the change into a count and a
 * fill: Init shows the start, the counter routine the way, and CompleteMeterAnimation the end.
 */
#include "app/shelf/celebration/SetProgressCelebrationView.h"

#include "app/collectibles/sets/VariantProgressModel.h"
#include "app/ui/formatting/UIUtility.h"
#include "app/ui/widgets/figures/ComplexMeter.h"
#include "engine/scene/ComponentTable.h"
#include "engine/ui/Text.h"
#include "engine/ui/layout/Rectangle.h"

namespace Corvid {

COMPONENT(SetProgressCelebrationView, FIELD(title), FIELD(subTitle), FIELD(meter), FIELD(completeCount),
          FIELD(completePercent), FIELD(completeMeter), BASE(SetProgressNavigateButton))

void SetProgressCelebrationView::Init(std::shared_ptr<VariantProgressModel> progress) {
  // The base goes first, as UpdateCompletion reads the inherited variantProgress.
  SetProgressNavigateButton::Init(progress);
  title->SetText(progress->GetSetName());
  subTitle->SetText(progress->GetWaveName().empty()
                        ? progress->GetVariantName()
                        : Format("{0} - {1}", progress->GetWaveName(), progress->GetVariantName()));
  UpdateCompletion(0);
}

void SetProgressCelebrationView::UpdateCompletion(double pct) {
  const int total = variantProgress->GetTotalCount();
  // With 4 owned before, a change of 2 and a total of 10, pct 0.75 reaches 5.5: the count shows 5
  // while the bar stands at 0.55.
  const double reached =
      variantProgress->GetPreviousOwnedCount() + variantProgress->GetProgressChange() * pct;
  const int count = int(std::floor(reached));
  // A total of 0 counts as empty, never as complete.
  const double share = total > 0 ? reached / total : 0;
  if (meter) {
    meter->SetCount(count, total);
    meter->SetPercentComplete(share, "Sets/PERCENT_COMPLETE");
  } else {
    ShowPlainly(count, share);
  }
  // The exact comparison holds at the end, where a whole count is divided by itself.
  if (share == 1) TrackCompletedSet(*variantProgress);
}

void SetProgressCelebrationView::ShowPlainly(int count, double share) {
  // Measured once, before the first SetWidth. A bar of 200 at half share becomes 100, and
  // measuring again would take that for its full width.
  if (!meterSize) meterSize = completeMeter->GetWidth();
  completeCount->SetText(Format("{0} / {1}", count, variantProgress->GetTotalCount()));
  completePercent->SetTerm("Sets/PERCENT_COMPLETE", Format("{0:0.0}", share * 100));
  completeMeter->SetWidth(share * *meterSize);
}

void SetProgressCelebrationView::AnimateMeter(double seconds) {
  counter.Start(&SetProgressCelebrationView::Count, seconds);
}

Task<> SetProgressCelebrationView::Count(double seconds) {
  co_await UIUtility::CountOverTime(0, 1, seconds, [this](double pct) { UpdateCompletion(pct); });
}

void SetProgressCelebrationView::CompleteMeterAnimation() {
  // A counter still running would set the panel back to a lower value.
  StopCounter();
  UpdateCompletion(1);
}
}  // namespace Corvid
