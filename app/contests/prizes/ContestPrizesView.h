// ContestPrizesView: what a contest gives, a row for each prize, with the places that win it.
#pragma once
#include "app/contests/ContestInfo.h"
#include "app/ui/lists/views/PooledView.h"

namespace Corvid {
class ContestRewardView;

struct PlaceRange {
  static constexpr int OPEN_END = std::numeric_limits<int>::max();

  int From = 1, To = 1;
  bool operator==(const PlaceRange&) const = default;
};
// The places of each prize.
// The last prize is open-ended if it reaches `marginalMaxPrizeRank`, and never is when that is below 1.
std::vector<PlaceRange> GetPlaceRanges(const ContestPrizes& prizes, int marginalMaxPrizeRank);

class ContestPrizeView final : public Component {
 public:
  using Component::Show;
  void Show(PlaceRange places, const IContestPrizeInfo& prize);
  void Hide();

  void OnCreated() override;

 private:
  std::string GetRanksText(PlaceRange places) const;

  Ref<SceneObject> noPrizeMark;
  Ref<Text> descriptionText, ranksText;
  std::string rankTemplate = "Contests/RANK_SINGLE", ranksTemplate = "Contests/RANK_RANGE",
              marginalRanksTemplate = "Contests/RANK_GREATER";
  Ref<ContestRewardView> rewardView;
};

class ContestPrizesView final : public LoadablePooledView<ContestPrizeView> {
 public:
  using PooledView::Show;
  void Show(const ContestPrizes& prizes);

 private:
  void OnViewHide(const Ref<ContestPrizeView>& view) override { view->Hide(); }

  int marginalMaxPrizeRank = 1'000'000;
};
}  // namespace Corvid
