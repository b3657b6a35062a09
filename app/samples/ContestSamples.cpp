// Fill scenes/samples/Contests with a contest of the signed-in user.
#include "app/contests/IContestsService.h"
#include "app/contests/games/ContestGameView.h"
#include "app/contests/games/ContestGamesView.h"
#include "app/contests/heat/HeatIndex.h"
#include "app/contests/scoring/ContestEventLists.h"
#include "app/net/ServiceLocator.h"
#include "engine/scene/ComponentTable.h"
#include "engine/scene/SceneObject.h"

namespace Corvid {
// Gives the template instance a name of its own, which the component table needs to register it.
class GameRowsSample final : public PooledView<ContestGameView> {};
COMPONENT(GameRowsSample, BASE(BasePooledView))

class ContestSample final : public Component {
  void OnStarted() override { Forget(Fill()); }
  Task<> Fill() {
    const Ref<IContestsService> contests = ServiceLocator::GetContestsService();
    const auto found = co_await contests->GetJoinedContestScheduleInfo(contest);
    games->Show(found.Value);
    // An empty list on purpose, so the sheet shows the view without games beside the filled one.
    noGames->Show({});
    // The rows must exist before GetView can hand them out, so the count goes first. With three
    // games, rows 0 to 2 are filled.
    schedule->Show(int(found.Value.size()));
    for (int row = 0; const IContestGameInfo& game : found.Value) schedule->GetView(row++)->Show(game);

    const auto scoring = co_await contests->GetContestScoringInfo(contest);
    // Without scoring the event lists stay untouched, but the games above are already shown.
    if (!scoring.Value) co_return;
    events->Show(scoring.Value->Events, false);
    // The same events again, to compare the recycling list with the plain one.
    recycledEvents->Show(scoring.Value->Events, false);
  }

 public:
  std::string contest;
  Ref<ContestGamesView> games, noGames;
  Ref<GameRowsSample> schedule;
  Ref<ContestEventsView> events;
  Ref<ContestEventsRecycleScrollView> recycledEvents;
};
COMPONENT(ContestSample, FIELD(contest), FIELD(games), FIELD(noGames), FIELD(schedule), FIELD(events),
          FIELD(recycledEvents))

class GaugeSample final : public Component {
  // The gauge has to sit on the same object as this component.
  void OnStarted() override { GetObject()->Get<HeatIndex>()->SetValue(heat); }

 public:
  std::string heat;
};
COMPONENT(GaugeSample, FIELD(heat))
}  // namespace Corvid
