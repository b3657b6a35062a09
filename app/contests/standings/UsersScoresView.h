// UsersScoresView: a page of the standings, with the places that it shows.
#pragma once
#include "app/contests/standings/UserScoreView.h"
#include "app/ui/lists/views/PooledScrollViewBase.h"

namespace Corvid {
class UsersScoresView final : public PooledScrollViewBase<UserScoreView> {
 public:
  Engine::Event<const IUserStandingInfo&> StandingSelected;

  using PooledScrollViewBase::Show;
  // The list stays where it was scrolled to, unless there is a row to go to.
  void Show(std::vector<IUserStandingInfo> standings, std::string highlightedProfileId,
            std::optional<int> goToIndex);
  void ShowLoading() override;

 private:
  void InitScrollView() override;
  void OnViewAdded(const Ref<UserScoreView>& view, int index) override;
  void OnViewUpdated(const Ref<UserScoreView>& view, int index) override;
  void OnViewRemoved(const Ref<UserScoreView>& view, int index) override;
  void OnSelected(const IUserStandingInfo& standing) { StandingSelected.Raise(standing); }

  Ref<Text> rankingText;
  std::string rankingRangeTemplate = "Contests/RANKINGS_RANGE", noRankingsText = "Contests/NO_RANKINGS",
              rankingsLoadingText = "Contests/RANKINGS_ARE_LOADING";

  std::vector<IUserStandingInfo> data;
  std::string profileIdToHighlight;
};
}  // namespace Corvid
