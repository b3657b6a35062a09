// ContestEventsScoringView, ContestEventsScoresView: what each event is worth, a panel for each kind of
// player.
#pragma once
#include "app/contests/ContestInfo.h"
#include "app/ui/lists/views/PooledView.h"

namespace Corvid {
struct PlayerEventTypeNamings;

class ContestEventsScoresView final : public Component {
 public:
  using Component::Show;
  void Show(const std::string& playerType, const OrderedMap<std::string, float>& eventsScores);
  void Hide() { Component::Show(false); }

 private:
  Ref<SceneObject> noScoresMark, hideOnEmpty;
  Ref<Text> eventsNameText;
  Ref<Text> playsText, scoresText;  // a line for each event
  std::shared_ptr<PlayerEventTypeNamings> playerEventTypeNamings;
};

class ContestEventsScoringView final : public LoadablePooledView<ContestEventsScoresView> {
 public:
  using PooledView::Show;
  void Show(const IContestEventsScoringInfo& scoring);
};
}  // namespace Corvid
