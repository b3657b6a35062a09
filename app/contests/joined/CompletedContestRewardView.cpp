/*
 * Switches between the objects for a win and those for a loss, and fills a panel with what was
 * won. Show remembers the reward so that the panel isn't filled again needlessly, and Hide forgets
 * it. After each filling, and when the view is resized, FitGrid narrows the cells to the room
 * there is.
 */
#include "app/contests/joined/CompletedContestRewardView.h"

#include "app/rewards/panel/RedeemableItemPanel.h"
#include "engine/scene/ComponentTable.h"
#include "engine/scene/SceneObject.h"
#include "engine/ui/controls/Button.h"
#include "engine/ui/layout/Grid.h"
#include "engine/ui/layout/Rectangle.h"

namespace Corvid {
COMPONENT(CompletedContestRewardView, FIELD(claimButton), FIELD(closeButton), FIELD(panel), FIELD(grid),
          FIELD(viewContainer), FIELD(showOnWon), FIELD(showOnLoss))

void CompletedContestRewardView::OnCreated() {
  if (Check(panel, "panel")) panel->SetCollectibleDetailMode(CollectibleDetailModeData::Contests);
  Check(viewContainer, "viewContainer");
  // Taken before FitGrid changes the cell size, because this width is the upper limit for every
  // later fit.
  if (Check(grid, "grid")) originalGridCellWidth = grid->GetCellSize().X;
  if (Check(claimButton, "claimButton")) Listen(claimButton->Clicked, &CompletedContestRewardView::OnClose);
  if (Check(closeButton, "closeButton")) Listen(closeButton->Clicked, &CompletedContestRewardView::OnClose);
}

void CompletedContestRewardView::Show(const std::optional<Redeemable>& won) {
  Component::Show(true);
  EnsureCreated();
  const bool hasWon = won && won->GetNumUniqueItems() > 0;
  for (const Ref<SceneObject>& object : showOnWon) object.Show(hasWon);
  for (const Ref<SceneObject>& object : showOnLoss) object.Show(!hasWon);
  if (!hasWon) {
    // The panel is cleared next, so the same reward must count as new when it is shown again.
    reward.reset();
    return panel.Try(&RedeemableItemPanel::Clear, true);
  }
  // An equal reward with collectibles keeps the panel as it is; one without collectibles fills it
  // anew each time.
  if (panel && !(reward && won->HasCollectibles() && won->Equals(*reward))) {
    reward = won;
    panel->Init(*won, false);
  }
  FitGrid();
}

void CompletedContestRewardView::Hide() {
  reward.reset();
  Component::Show(false);
}

// The cells shrink until all fit, but never grow.
void CompletedContestRewardView::FitGrid() {
  const int count = panel ? panel->GetItemsCount() : 0;
  if (!grid || !viewContainer || count == 0) return;
  const Padding& padding = grid->GetPadding();
  const double room = viewContainer->GetWidth() - padding.Left - padding.Right;
  // With room for 500, a spacing of 10 and 3 entries, (500 - 20) / 3 gives 160. An original width
  // of 200 shrinks to 160, while one of 120 stays.
  const double width = (room - grid->GetSpacing().X * (count - 1)) / count;
  grid->SetCellSize({std::min(width, originalGridCellWidth), grid->GetCellSize().Y});
}
}  // namespace Corvid
