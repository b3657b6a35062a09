// HeatIndexLeaderboardPlayerView: a real player's place in the heat index. The first of a tier carries its
// name.
#pragma once
#include "app/contests/HeatIndexManager.h"
#include "engine/scene/Component.h"
#include "engine/ui/Visual.h"

namespace Corvid {
class AffiliationModel;

class HeatIndexLeaderboardPlayerView final : public Component {
 public:
  struct PlayerInfo {
    int Rank = 0;
    std::string Player, Position;
    std::shared_ptr<const AffiliationModel> Team;  // may be null
    float Score = 0;
    Color TierColor;
    HeatTier BegunTier;  // null: a player above is in the same
  };
  using Component::Show;
  void Show(const PlayerInfo& player);

 private:
  Ref<SceneObject> headerRoot;
  Ref<Text> headerTitle, playerRank, playerTeam, playerName, playerPosition, playerScore;
  Ref<Visual> tierColor;
};
}  // namespace Corvid
