// ContestGameView: a game between two teams: a ContestGameInfoView is a card of ContestGamesView, a
// ContestGameDetailedInfoView a row of a schedule.
#pragma once
#include "app/contests/ContestInfo.h"
#include "engine/scene/Component.h"

namespace Corvid {
class ContestTeamView;

class ContestGameView : public Component {
 public:
  using Component::Show;
  void Show(const IContestGameInfo& game);
  void Hide();

 protected:
  virtual void UpdateView(const IContestGameInfo& game) = 0;

 private:
  Ref<ContestTeamView> homeTeamView, visitingTeamView;
};

class ContestGameInfoView final : public ContestGameView {
 private:
  void UpdateView(const IContestGameInfo& game) override;
  std::string GetScoreText(const IContestGameInfo& game) const;

  Ref<Text> scoreText;
  std::string pendingScoreText = "Contests/VERSUS", cancelledText = "Common/STATUS_CANCELLED";
  // The visiting team's score comes first.
  std::string liveScoreTemplate = "{0} - {1}", finishedScoreTemplate = "Contests/FINAL_SCORE";
};

class ContestGameDetailedInfoView final : public ContestGameView {
 private:
  void UpdateView(const IContestGameInfo& game) override;
  std::string GetTimeText(const IContestGameInfo& game) const;

  Ref<Text> homeTeamScoreText, visitingTeamScoreText, timeText;
  std::string dateTimeTemplate = "{0}\n<#808080>{1}</color>";  // the day, and the time
  std::string finishedScoreText = "Contests/FINAL", cancelledText = "Common/STATUS_CANCELLED";
  std::string timeFormat = "Common/TIME_FORMAT", timeZoneTemplate = "{0} ({1})";
};
}  // namespace Corvid
