/*
 * Writes a player's row in the heat index, under a header if a tier begins with it. The header and
 * the team are shown or hidden at each Show, so a row that is used again doesn't keep those of an
 * earlier player.
 */
#include "app/contests/heat/HeatIndexLeaderboardPlayerView.h"

#include "app/collectibles/models/AffiliationModel.h"
#include "engine/base/text/Format.h"
#include "engine/scene/ComponentTable.h"
#include "engine/scene/SceneObject.h"
#include "engine/ui/Text.h"

namespace Corvid {
COMPONENT(HeatIndexLeaderboardPlayerView, FIELD(headerRoot), FIELD(headerTitle), FIELD(playerRank),
          FIELD(playerTeam), FIELD(playerName), FIELD(playerPosition), FIELD(playerScore), FIELD(tierColor))

void HeatIndexLeaderboardPlayerView::Show(const PlayerInfo& player) {
  Component::Show(true);
  headerRoot.Show(player.BegunTier != nullptr);
  if (player.BegunTier && headerTitle)
    headerTitle->SetText(
        Format("{0} ({1})", player.BegunTier->DisplayName, player.BegunTier->GetBonusPercentage()));
  playerTeam.Show(player.Team != nullptr);
  if (player.Team) playerTeam.Try(&Text::SetText, player.Team->GetAlias());
  playerRank.Try(&Text::SetText, std::to_string(player.Rank));
  playerName.Try(&Text::SetText, player.Player);
  playerPosition.Try(&Text::SetText, player.Position);
  // Only a score above zero needs a sign added: 1.5 becomes "+1.5", a negative number brings its
  // own, and zero has none.
  playerScore.Try(&Text::SetText, Format(player.Score > 0 ? "+{0}" : "{0}", player.Score));
  tierColor.Try(&Visual::SetColor, player.TierColor);
}
}  // namespace Corvid
