#include "app/collectibles/sets/SetLevelView.h"

#include "app/rewards/awards/AwardsManager.h"
#include "app/ui/kit/Meter.h"
#include "engine/base/text/Format.h"
#include "engine/scene/ComponentTable.h"
#include "engine/scene/SceneObject.h"
#include "engine/ui/Text.h"
#include "engine/ui/controls/Button.h"

namespace Corvid {
COMPONENT(SetLevelView, FIELD(title), FIELD(releasedObjects), FIELD(unreleasedObjects),
          FIELD(claimableAwardIcon), FIELD(button))
COMPONENT(SetCompletionView, FIELD(completeCount), FIELD(completePercent), FIELD(completeMeter),
          BASE(SetLevelView))

void SetLevelView::OnCreated() {
  if (button) Listen(button->Clicked, &SetLevelView::Select);
  Listen(AwardsManager::AwardsFetched, &SetLevelView::ShowAward);
}

void SetLevelView::ShowLevel(const SetLevelModel& level, std::string name) {
  EnsureCreated();
  shown = level;
  title.Try(&Text::SetText, std::move(name));
  for (const auto& object : releasedObjects) object.Show(level.IsReleased());
  for (const auto& object : unreleasedObjects) object.Show(!level.IsReleased());
  ShowAward();
}

// The awards may load later than the level that they mark.
void SetLevelView::ShowAward() {
  if (!shown) return;
  shown->RefreshAward();
  claimableAwardIcon.Show(shown->HasClaimableAward);
}

void SetCompletionView::SetComplete(int current, int total) {
  const double ratio = total < 1 ? 0 : double(current) / total;
  completeCount.Try(&Text::SetText, Format("{0} / {1}", current, std::max(total, 0)));
  if (completePercent) completePercent->SetTerm("Sets/PERCENT_COMPLETE", Format("{0:0.0}", ratio * 100));
  completeMeter.Try(&Meter::SetValue, std::clamp(ratio, 0., 1.));
}
}  // namespace Corvid
