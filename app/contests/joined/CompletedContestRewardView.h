// CompletedContestRewardView: what an entry has won, with a button to claim it, or that it has won nothing.
#pragma once
#include "app/Corvid.h"
#include "app/rewards/Redeemable.h"
#include "engine/scene/Component.h"

namespace Engine {
class Grid;
}

namespace Corvid {
class RedeemableItemPanel;

class CompletedContestRewardView final : public Component {
 public:
  Engine::Event<> CloseContestSelected;

  using Component::Show;
  // Without a reward the view tells that nothing was won.
  void Show(const std::optional<Redeemable>& won);
  void Hide();

  void OnCreated() override;
  void OnResized() override { FitGrid(); }

 private:
  void FitGrid();
  void OnClose() { CloseContestSelected.Raise(); }

  Ref<Button> claimButton, closeButton;
  Ref<RedeemableItemPanel> panel;
  Ref<Grid> grid;                // of the panel's entries, which all stand in one row
  Ref<Rectangle> viewContainer;  // the room for the entries
  std::vector<Ref<SceneObject>> showOnWon, showOnLoss;

  double originalGridCellWidth = 0;
  std::optional<Redeemable> reward;
};
}  // namespace Corvid
