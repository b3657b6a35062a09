/*
 * Shows a contest's reward in a panel, or a mark when the reward or the panel is missing. The last
 * reward is remembered, so that an equal one with collectibles isn't built again.
 */
#include "app/contests/info/ContestPrizeInfoView.h"

#include "app/rewards/panel/RedeemableItemPanel.h"
#include "engine/scene/ComponentTable.h"
#include "engine/scene/SceneObject.h"

namespace Corvid {
COMPONENT(ContestPrizeInfoView, FIELD(panel), FIELD(invalidPrizeMark))

void ContestPrizeInfoView::OnCreated() {
  if (Check(panel, "panel")) panel->SetCollectibleDetailMode(CollectibleDetailModeData::Contests);
  Check(invalidPrizeMark, "invalidPrizeMark");
}

void ContestPrizeInfoView::Show(const std::optional<Redeemable>& reward) {
  Component::Show(true);
  invalidPrizeMark.Show(!panel || !reward);
  if (!panel) return;
  if (!reward) return ClearRedeemablePanel();
  // `data` is dropped whenever the panel is hidden here, so this can't return with the panel still
  // hidden.
  if (reward->HasCollectibles() && data && reward->Equals(*data)) return;
  data = reward;
  panel.Show();
  panel->Init(*reward, false);
}

void ContestPrizeInfoView::ClearRedeemablePanel() {
  data.reset();
  panel.Show(false);
}

void ContestPrizeInfoView::Hide() {
  ClearRedeemablePanel();
  Component::Show(false);
}
}  // namespace Corvid
