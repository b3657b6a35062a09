// ContestStandingsView: who leads a contest, a page at a time, and above it how the user does.
#pragma once
#include "app/contests/ContestInfo.h"
#include "app/contests/screens/LoadableView.h"

namespace Corvid {
class JoinedContestInfoView;
class UsersScoresView;

class ContestStandingsView final : public LoadableView {
 public:
  using Standings = std::shared_ptr<const IContestStandingsInfo>;
  using Filter = ContestStandingsInfoFilterType;

  Engine::Event<const IUserStandingInfo&> StandingSelected;
  Engine::Event<const IContestStandingsInfo&> SeePrizesSelected;
  Engine::Event<bool> ShowFriendsSelected;  // whether only those whom the user follows are to be listed
  Engine::Event<> ShowMeSelected, ShowNextPageSelected, ShowPreviousPageSelected, ShowFirstPageSelected;

  using LoadableView::Show;
  void Show(Standings standings, Filter shownFilter, const std::string& profileIdToHighlight,
            std::optional<int> goToIndex);
  // Other rows are on their way: from another page, or of other people.
  void ShowDataLoading(Filter wantedFilter, int page);
  void Hide() override;

  void OnCreated() override;

  static constexpr int UNKNOWN_PAGE = 0;
  static int CountPages(const Standings& standings);

 private:
  void ShowPage(int page);
  void ShowFilter(Filter shownFilter);
  void OnStandingSelected(const IUserStandingInfo& standing) { StandingSelected.Raise(standing); }
  void OnShowFriends(bool on) { ShowFriendsSelected.Raise(on); }
  void OnSeePrizes();

  Ref<UsersScoresView> scoresView;
  Ref<Text> pageText;
  std::string pageTemplate = "{0}/{1}", showUnknownPageText = "...";
  Ref<Toggle> showFriendsButton;
  Ref<Button> showMeButton, showNextPageButton, showPreviousPageButton, showFirstPageButton, seePrizesButton;
  Ref<JoinedContestInfoView> contestInfoView;

  Standings data;
};
}  // namespace Corvid
