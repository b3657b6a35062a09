// ContestInfoView: a contest in brief: its title, what there is to win, when it begins, how many play and how
// often they may swap cards.
#pragma once
#include "app/contests/ContestInfo.h"
#include "engine/scene/Component.h"

namespace Corvid {
class ContestPrizeInfoView;
class ContestTitleView;
class ImageView;
class TimeoutView;

// Counts down to the start. Afterwards it says how far the contest is.
void ShowContestStart(const Ref<TimeoutView>& countdown, const IContestInfo& contest);

class ContestInfoView final : public Component {
 public:
  using Component::Show;
  // `completed` means that the user has had the prize. Null when there is no contest to tell of.
  void Show(const std::shared_ptr<const IContestInfo>& contest, bool completed = false);
  void Hide();

  void OnCreated() override;

 private:
  void ShowPrize(const IContestInfo& contest);
  void ShowInvalidData();
  std::string GetSwapCountText(const IContestInfo& contest) const;

  Ref<ContestTitleView> contestTitleView;
  Ref<ImageView> prizeImageView;  // for contests that have a picture of their prize
  Ref<ContestPrizeInfoView> prizeInfoView;
  Ref<TimeoutView> timeoutView;
  Ref<Text> playerCountText, shortDescriptionText, swapCountText;
  std::string swapCountTextTemplate = "Contests/SWAPS_AVAILABLE";
};
}  // namespace Corvid
