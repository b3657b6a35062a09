/*
 * Turns a list of games into a bar graph, and shows the stats and facts of one chosen game beside
 * it. A new list replaces the old one and ends by choosing its first game; after that, bar clicks
 * and both buttons lead to SelectGame. The handlers share selectedGameIndex, which is a valid
 * place in gameModels whenever that list is not empty. A rubric that comes later runs ShowStats
 * again for the same game.
 */
#include "app/collectibles/fields/GameScorePanelPropertyField.h"

#include "app/collectibles/fields/ScoreWindow.h"
#include "app/collectibles/models/ScoreModel.h"
#include "app/contests/RubricManager.h"
#include "app/ui/enhanceables/EnhanceablePanel.h"
#include "app/ui/formatting/UIUtility.h"
#include "app/ui/widgets/figures/DynamicGraph.h"
#include "engine/base/text/Terms.h"
#include "engine/scene/ComponentTable.h"
#include "engine/ui/Text.h"
#include "engine/ui/controls/Button.h"

namespace Corvid {
COMPONENT(GameScorePanelPropertyField, FIELD(gameInfoObjects), FIELD(noGameInfoObjects),
          FIELD(nextGameButton), FIELD(previousGameButton), FIELD(scoreEnhanceablePanel), FIELD(scoreWindow),
          FIELD(scoreGraph), FIELD(scoreGraphTitle), FIELD(gameTime), FIELD(gameStatus), FIELD(gamePoints),
          FIELD(homeTeamName), FIELD(homeTeamScore), FIELD(awayTeamName), FIELD(awayTeamScore))

static std::string StatusText(const std::string& status) {
  // Names match exactly, letter case included, so "Final" would get the placeholder text.
  static constexpr std::pair<std::string_view, const char*> TERMS[] = {
      {"in_progress", "Awards/IN_PROGRESS"}, {"in progress", "Awards/IN_PROGRESS"},
      {"finished", "Contests/FINAL"},        {"completed", "Contests/FINAL"},
      {"final", "Contests/FINAL"},           {"pending", "Contests/UPCOMING"},
  };
  for (const auto& [name, term] : TERMS)
    if (name == status) return Terms::Translate(term);
  return GameScorePanelPropertyField::MISSING_DATA_TEXT;
}

static std::string PointsText(double points) {
  const double whole = std::round(points);
  // The tolerance grows with the number. 250.0001 is 0.0001 off where 0.00025 is allowed, so it is
  // shown as a whole number; 12.3 is 0.3 off and keeps one decimal.
  const bool isWhole = std::abs(points - whole) < 1e-6 * std::max(std::abs(points), std::abs(whole));
  return isWhole ? UIUtility::FormatSignedNumber(whole) : UIUtility::RoundAndFormatSignedNumber(points, 1);
}

void GameScorePanelPropertyField::OnCreated() {
  if (nextGameButton) Listen(nextGameButton->Clicked, &GameScorePanelPropertyField::SelectNextGame);
  if (previousGameButton)
    Listen(previousGameButton->Clicked, &GameScorePanelPropertyField::SelectPreviousGame);
  if (scoreGraph) Listen(scoreGraph->OnBarClick, &GameScorePanelPropertyField::SelectGame);
  Listen(RubricManager::RubricCame, &GameScorePanelPropertyField::OnRubricCame);
}

TaskResult GameScorePanelPropertyField::Apply(const PropertyValue& value) {
  const Games* games = value.Get<Games>();
  // None counts as an empty list. A value of another type is refused before anything changes, so
  // the earlier games stay on view.
  if (!games && !value.IsNone()) return Refuse(value, "a list of games");
  SetGameInfo(games ? *games : Games());
  return {true};
}

void GameScorePanelPropertyField::SetGameInfo(Games games) {
  gameModels = std::move(games);
  ShowAll(gameInfoObjects, !gameModels.empty());
  ShowAll(noGameInfoObjects, gameModels.empty());
  if (gameModels.empty()) return;

  std::vector<double> points;
  for (const auto& game : gameModels) points.push_back(game->GetCalculatedPoints());
  if (scoreGraph) scoreGraph->Generate(points);
  if (scoreGraphTitle) scoreGraphTitle->SetTerm("Cards/LAST_GAMES_PLAYED", gameModels.size());
  scoreEnhanceablePanel.Try(&EnhanceablePanel::Minimize);
  // The old index may lie past the end of a shorter list, so it is reset here before anything
  // reads a game with it.
  SelectGame(0);
}

void GameScorePanelPropertyField::SelectGame(int index) {
  const int numGames = int(gameModels.size());
  if (numGames == 0) return;
  selectedGameIndex = index >= 0 && index < numGames ? index : 0;
  ShowStats(*gameModels[selectedGameIndex]);
  ShowFacts(*gameModels[selectedGameIndex]);
  // Next counts down and previous counts up. With three games and index 0, next is off and
  // previous is on, because 0 < 2.
  nextGameButton.Try(&Button::SetInteractable, selectedGameIndex > 0);
  previousGameButton.Try(&Button::SetInteractable, selectedGameIndex < numGames - 1);
}

void GameScorePanelPropertyField::OnRubricCame() {
  // The check also covers the time before the first list, when the index is still -1.
  if (!gameModels.empty()) ShowStats(*gameModels[selectedGameIndex]);
}

void GameScorePanelPropertyField::ShowStats(const GameModel& game) {
  scoreGraph.Try(&DynamicGraph::SelectBar, selectedGameIndex);
  // Without a rubric nothing tells what an event is worth. Where there are no contests none comes.
  const auto rubrics = RubricManager::Instance();
  const bool isEvaluated = rubrics && rubrics->HasDefaultRubric();
  scoreWindow.Show(isEvaluated);
  if (!scoreWindow || !isEvaluated) return;
  // A game without evaluated stats gives an empty list, which still goes to Init in place of the
  // last game's stats.
  std::vector<Stat> stats = game.GetDefaultEvaluatedStats().value_or(EvaluatedStats()).GetStats();
  std::erase_if(stats, [](const Stat& stat) { return stat.GetBaseScore() == 0; });
  scoreWindow->Init(stats);
}

void GameScorePanelPropertyField::ShowFacts(const GameModel& game) {
  const DateTime time = game.GetGameTime();
  // The least date marks a game whose time is not known.
  gameTime.Try(&Text::SetText,
               time == DateTime::Least() ? MISSING_DATA_TEXT : UIUtility::FormatToDateAndTime(time));
  gameStatus.Try(&Text::SetText, StatusText(game.GetStatus()));
  gamePoints.Try(&Text::SetText, PointsText(game.GetCalculatedPoints()));
  homeTeamName.Try(&Text::SetText, game.GetHomeTeamName());
  homeTeamScore.Try(&Text::SetText, std::to_string(game.GetHomeTeamScore()));
  awayTeamName.Try(&Text::SetText, game.GetAwayTeamName());
  awayTeamScore.Try(&Text::SetText, std::to_string(game.GetAwayTeamScore()));
}
}  // namespace Corvid
