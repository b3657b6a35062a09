// ContestDetailsView: all there is to a contest, with ways to its cards, prizes, games and comments. The
// views of a contest to enter and of one that the user is in share their parts: who shows it says which of
// them.
#pragma once
#include "app/contests/ContestInfo.h"
#include "app/contests/screens/LoadableView.h"

namespace Corvid {
class ContestGamesView;
class ContestInfoView;

class ContestDetailsView : public LoadableView {
 public:
  using Contest = std::shared_ptr<const IContestDetailedInfo>;
  using Games = std::vector<IContestGameInfo>;

  // These aren't raised before there is a contest.
  Engine::Event<const IContestInfo&> SeeScheduleSelected, SeePrizesSelected, SeeEligibleCardsSelected,
      FeedSelected;

  using LoadableView::Show;
  // `completed` means that the user has had the prize. Null when there is no contest to tell of.
  void Show(const Contest& shown, Games games, bool completed);
  void Hide() override;

  void OnCreated() override;

  // Null before a contest is shown, and once the view is hidden.
  const Contest& GetContest() const { return contest; }

 private:
  Ref<ContestInfoView> contestInfoView;
  Ref<Button> seePrizesButton, seeScheduleButton, seeEligibleCardsButton, feedCardsButton;
  Ref<Text> detailsText, swapCountText;
  Ref<ContestGamesView> contestGamesView;
  std::vector<Ref<SceneObject>> objectsToShow, objectsToHide;

  Contest contest;
};
}  // namespace Corvid
