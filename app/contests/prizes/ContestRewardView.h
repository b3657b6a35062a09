// ContestRewardView: a prize whose entries stand in as many columns, or rows, as there is room for.
#pragma once
#include "app/contests/info/ContestPrizeInfoView.h"

namespace Engine {
class Grid;
}

namespace Corvid {
class ContestRewardView final : public ContestPrizeInfoView {
 public:
  using ContestPrizeInfoView::Show;
  void Show(const std::optional<Redeemable>& reward) override;

  void OnCreated() override;
  void OnResized() override { ResetGridConstraintCount(); }

 private:
  void ResetGridConstraintCount();

  Ref<Grid> grid;
  double originalGridLeftPadding = 0;
};
}  // namespace Corvid
