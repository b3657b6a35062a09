// ScoreWindow: what a card scored with in one game, a line each, and the line that counted most.
#pragma once
#include "app/Corvid.h"
#include "engine/scene/Component.h"

namespace Corvid {
class Stat;
struct PlayerEventTypeNamings;

class ScoreWindow final : public Component {
 public:
  void Init(const std::vector<Stat>& stats);
  void SetToEmpty();
  // Writes a score like "Goal x2 (+12)".
  std::string FormatScore(const Stat& stat, const std::string& prefix) const;

 private:
  Ref<Text> featuredScoreText, scoreListText;
  std::shared_ptr<PlayerEventTypeNamings> playerEventTypeNamings;
};
}  // namespace Corvid
