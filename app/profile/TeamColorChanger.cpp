/*
 * Paints the picture when the component is enabled, and again whenever the user changes while it
 * is. The default colour is set at once, then the team's colour replaces it when the server or the
 * cache has answered.
 */
#include "app/profile/TeamColorChanger.h"

#include "app/account/UserChanged.h"
#include "app/core/events/GlobalEventDispatcher.h"
#include "app/profile/ProfileManager.h"
#include "app/profile/TeamService.h"
#include "engine/scene/ComponentTable.h"
#include "engine/scene/SceneObject.h"
#include "engine/ui/Picture.h"

namespace Corvid {
COMPONENT(TeamColorChanger, FIELD(useDefaultColor), FIELD(defaultColor), METHOD(UpdateColor))

void TeamColorChanger::OnEnabled() {
  ListenWhileEnabled(GlobalEventDispatcher::Of<UserChanged>(), &TeamColorChanger::UpdateColor);
  UpdateColor();
}

void TeamColorChanger::UpdateColor() {
  // Takes away the colour of an earlier user, which would otherwise stay if the new one has no
  // team.
  UpdateColorBasedOnFavTeam(CLEAR);
  if (!useDefaultColor) tinting.Start(&TeamColorChanger::ShowTeamColor);
}

Task<> TeamColorChanger::ShowTeamColor() {
  // The shared pointer keeps the profile alive while the colour is awaited.
  const std::shared_ptr<ProfileModel> own = ProfileManager::GetCurrent();
  if (!own || own->GetFavoriteAffiliationId().empty()) co_return;
  UpdateColorBasedOnFavTeam(co_await TeamService::Instance()->GetTeamColor(own->GetFavoriteAffiliationId()));
}

void TeamColorChanger::UpdateColorBasedOnFavTeam(Color teamColor) {
  // A failed lookup answers CLEAR, whose alpha of 0 leads to the default colour, too.
  GetObject()->Get<Picture>()->SetColor(teamColor.A > 0 ? teamColor : defaultColor);
}
}  // namespace Corvid
