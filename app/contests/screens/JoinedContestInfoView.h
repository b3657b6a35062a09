// JoinedContestInfoView: how the user stands in a contest: title, score, rank, and the swaps that are left.
#pragma once
#include "app/contests/ContestInfo.h"
#include "engine/scene/Component.h"

namespace Corvid {
class JoinedContestInfoView final : public Component {
 public:
  Engine::Event<> SeeScheduleSelected;

  using Component::Show;
  void Show(const IJoinedContestInfo& contest);
  void Show(const std::string& title, const IContestScoringInfo& scoring);
  void Show(const std::string& title, const IStandingInfo& standing,
            const IContestCardsSwappingInfo& cardsSwapping);
  void ShowInvalidData();
  void Hide() { Component::Show(false); }

  void OnCreated() override;

 private:
  void OnSeeSchedule() { SeeScheduleSelected.Raise(); }

  Ref<Text> titleText, scoreText, rankText, swapCountText;
  Ref<Button> seeScheduleButton;  // may be unset
  std::string noScoresText = "-";
};

// Writes a score as "1,234.5".
std::string GetScoreText(double score);
std::string GetScoreText(const std::optional<double>& score, const std::string& none);
}  // namespace Corvid
