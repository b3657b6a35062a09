// GameScorePanelPropertyField: takes a card's last games, and shows a bar for each and the facts of the
// chosen one. The list begins with the latest game.
#pragma once
#include "app/Corvid.h"
#include "app/collectibles/fields/PropertyField.h"

namespace Corvid {
class DynamicGraph;
class EnhanceablePanel;
class GameModel;
class ScoreWindow;

class GameScorePanelPropertyField final : public PropertyField {
 public:
  using Games = std::vector<std::shared_ptr<GameModel>>;
  static constexpr const char* MISSING_DATA_TEXT = "-";

  void SetGameInfo(Games games);
  // An index outside the list selects the first game.
  void SelectGame(int index);

  void OnCreated() override;

 private:
  TaskResult Apply(const PropertyValue& value) override;
  void SelectNextGame() { SelectGame(selectedGameIndex - 1); }
  void SelectPreviousGame() { SelectGame(selectedGameIndex + 1); }
  void OnRubricCame();
  void ShowStats(const GameModel& game);
  void ShowFacts(const GameModel& game);

  std::vector<Ref<SceneObject>> gameInfoObjects, noGameInfoObjects;
  Ref<Button> nextGameButton, previousGameButton;
  Ref<EnhanceablePanel> scoreEnhanceablePanel;
  Ref<ScoreWindow> scoreWindow;
  Ref<DynamicGraph> scoreGraph;
  Ref<Text> scoreGraphTitle, gameTime, gameStatus, gamePoints;
  Ref<Text> homeTeamName, homeTeamScore, awayTeamName, awayTeamScore;

  Games gameModels;
  int selectedGameIndex = -1;
};
}  // namespace Corvid
