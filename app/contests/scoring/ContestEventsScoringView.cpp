/*
 * Lists what each event is worth, with one pooled panel for each kind of player. The list sizes
 * its pool to the number of player types, then hands each panel its scores. A panel writes them as
 * two texts, names and scores, whose lines have to match.
 */
#include "app/contests/scoring/ContestEventsScoringView.h"

#include <fmt/ranges.h>

#include "app/contests/PlayerEventTypeNamings.h"
#include "app/contests/screens/JoinedContestInfoView.h"
#include "engine/scene/ComponentTable.h"
#include "engine/ui/Text.h"

namespace Corvid {
COMPONENT(ContestEventsScoresView, FIELD(noScoresMark), FIELD(hideOnEmpty), FIELD(eventsNameText),
          FIELD(playsText), FIELD(scoresText), FIELD(playerEventTypeNamings))
COMPONENT(ContestEventsScoringView, BASE(BaseLoadablePooledView))

void ContestEventsScoresView::Show(const std::string& playerType,
                                   const OrderedMap<std::string, float>& eventsScores) {
  Component::Show(true);
  eventsNameText.Try(&Text::SetText, playerEventTypeNamings
                                         ? playerEventTypeNamings->GetPlayersTypeName(playerType)
                                         : playerType);
  // Both vectors grow by one entry for each event, so line n of the names belongs to line n of the
  // scores. A name with a line break in it would shift the rest.
  std::vector<std::string> plays, scores;
  for (const auto& [event, points] : eventsScores) {
    plays.push_back(playerEventTypeNamings ? playerEventTypeNamings->GetEventTypeName(playerType, event)
                                           : event);
    scores.push_back(GetScoreText(points));
  }
  noScoresMark.Show(eventsScores.empty());
  hideOnEmpty.Show(!eventsScores.empty());
  playsText.Try(&Text::SetText, fmt::format("{}", fmt::join(plays, "\n")));
  scoresText.Try(&Text::SetText, fmt::format("{}", fmt::join(scores, "\n")));
}

void ContestEventsScoringView::Show(const IContestEventsScoringInfo& scoring) {
  // Sets the number of panels, and has to precede GetView: three player types need panels 0 to 2.
  Show(int(scoring.EventsScoring.size()));
  for (int index = 0; const auto& [playerType, scores] : scoring.EventsScoring)
    GetView(index++)->Show(playerType, scores);
}
}  // namespace Corvid
