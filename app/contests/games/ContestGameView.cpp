/*
 * Shows a contest's game with its two teams, in a brief and a detailed form. ContestGameView::Show
 * fills in the teams and then calls UpdateView, where each form writes its own texts. The brief
 * form has a single text for score or state, while the detailed one has a score for each team and
 * a line for the time.
 */
#include "app/contests/games/ContestGameView.h"

#include "app/contests/games/ContestTeamView.h"
#include "app/contests/games/GameStart.h"
#include "app/core/text/TermLookup.h"
#include "engine/scene/ComponentTable.h"
#include "engine/ui/Text.h"

namespace Corvid {
COMPONENT(ContestGameView, FIELD(homeTeamView), FIELD(visitingTeamView))
COMPONENT(ContestGameInfoView, FIELD(scoreText), FIELD(pendingScoreText), FIELD(cancelledText),
          FIELD(liveScoreTemplate), FIELD(finishedScoreTemplate), BASE(ContestGameView))
COMPONENT(ContestGameDetailedInfoView, FIELD(homeTeamScoreText), FIELD(visitingTeamScoreText),
          FIELD(timeText), FIELD(dateTimeTemplate), FIELD(finishedScoreText), FIELD(cancelledText),
          FIELD(timeFormat), FIELD(timeZoneTemplate), BASE(ContestGameView))

void ContestGameView::Show(const IContestGameInfo& game) {
  Component::Show(true);
  // Either team view may be left unassigned; the rest of the game is still shown.
  if (homeTeamView) homeTeamView->Show(game.HomeTeamName, game.HomeTeamLogo, game.HomeTeamKey);
  if (visitingTeamView)
    visitingTeamView->Show(game.VisitingTeamName, game.VisitingTeamLogo, game.VisitingTeamKey);
  UpdateView(game);
}

void ContestGameView::Hide() {
  Component::Show(false);
  homeTeamView.Try(&ContestTeamView::Hide);
  visitingTeamView.Try(&ContestTeamView::Hide);
}

void ContestGameInfoView::UpdateView(const IContestGameInfo& game) {
  scoreText.Try(&Text::SetText, GetScoreText(game));
}

std::string ContestGameInfoView::GetScoreText(const IContestGameInfo& game) const {
  using enum ContestGameState;
  // Cancellation is tested first, so a cancelled game never shows a score, even if it has one.
  if (game.State == CANCELLED) return TermLookup::Get(cancelledText);
  // A live or finished game whose score hasn't come is shown as pending too.
  if (!game.Score || (game.State != LIVE && game.State != FINISHED)) return TermLookup::Get(pendingScoreText);
  // The pair holds the home score first, but the templates get the visitors first. A score of {3,
  // 5} passes 5 and then 3, so "{0} - {1}" reads "5 - 3".
  const auto [home, visiting] = *game.Score;
  // The live template is formatted as it stands, whereas the finished one is a term to be looked
  // up.
  return game.State == LIVE ? Format(liveScoreTemplate, visiting, home)
                            : TermLookup::Get(finishedScoreTemplate, visiting, home);
}

void ContestGameDetailedInfoView::UpdateView(const IContestGameInfo& game) {
  // The member pointer picks the home or the visiting half. Without a score the label is emptied,
  // so no number of an earlier game stays and no 0 is shown.
  const auto show = [&](const Ref<Text>& label, int std::pair<int, int>::* score) {
    label.Try(&Text::SetText, game.Score ? std::to_string((*game.Score).*score) : "");
  };
  show(homeTeamScoreText, &std::pair<int, int>::first);
  show(visitingTeamScoreText, &std::pair<int, int>::second);
  timeText.Try(&Text::SetText, GetTimeText(game));
}

std::string ContestGameDetailedInfoView::GetTimeText(const IContestGameInfo& game) const {
  if (game.State == ContestGameState::CANCELLED) return TermLookup::Get(cancelledText);
  if (game.State == ContestGameState::FINISHED) return TermLookup::Get(finishedScoreText);
  // Every other state, LIVE included, shows the date and time of the start.
  return Format(dateTimeTemplate, GetStartDate(game.Time),
                GetStartTime(game.Time, timeFormat, timeZoneTemplate));
}
}  // namespace Corvid
