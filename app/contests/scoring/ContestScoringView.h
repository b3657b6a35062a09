// ContestScoringView: the user's score in a contest, and the events that made it.
#pragma once
#include "app/contests/ContestInfo.h"
#include "app/contests/scoring/ContestPointsFilterView.h"
#include "app/contests/screens/LoadableView.h"

namespace Corvid {
class ContestEventsAutoScrollView;

class ContestScoringView final : public LoadableView {
 public:
  // These aren't raised before there is a contest.
  Engine::Event<const IContestInfo&> SeeScheduleSelected, SeeEventsScoringSelected;
  Engine::Event<ContestPointsFilterType> PointsFilterTypeSelected;

  using LoadableView::Show;
  // Null when there is no contest to tell of.
  void Show(std::shared_ptr<const IContestScoringInfo> scoring, ContestPointsFilterType filter);
  void Hide() override;

  void OnCreated() override;
  void OnSeeScheduleSelected();

 private:
  void OnSeeEventsScoringSelected();
  void OnPointsFilterTypeSelected(ContestPointsFilterType type);
  void ShowEvents(const IContestScoringInfo& scoring, ContestPointsFilterType filter);

  Ref<Text> scoreText;
  std::string scoreTemplate = "<b>{0}:</b> <#94714B>{1}</color>";  // the caption, and the score
  std::string scoreTerm = "Contests/SCORE", noScoresText = "—";
  Ref<ContestEventsAutoScrollView> contestEventsView;
  Ref<ContestPointsFilterView> filterView;
  Ref<Button> seeEventsScoringButton;

  std::shared_ptr<const IContestInfo> contest;
  ContestPointsFilterType shownFilter = ContestPointsFilterType::ALL;
};
}  // namespace Corvid
