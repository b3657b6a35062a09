/*
 * Fills the score panel and starts its trophy count when a profile first arrives.
 */
#include "app/profile/page/ProfilePanelModules.h"

#include "engine/scene/ComponentTable.h"
#include "engine/ui/controls/Button.h"

namespace Corvid {
COMPONENT(UserInfoPanelModule, BASE(ProfileDetailPanel))
COMPONENT(OtherUserInfoPanelModule, FIELD(oppTrophyButton), BASE(UserInfoPanelModule))
COMPONENT(FollowInfoPanelModule, BASE(ProfileDetailPanel))
COMPONENT(OtherUserActionsPanelModule, BASE(ProfileDetailPanel))

void UserInfoPanelModule::SetData(const Profile& model, bool /*isLocalUser*/) {
  SetFigures(model);
  // The flag holds whether the last call had a profile. A first call without one asks with an
  // empty id, the next with one fetches, and further updates leave the count alone.
  if (!std::exchange(hasAskedForTrophies, model.has_value())) SetTrophyCount(model ? model->Id : "");
}

void OtherUserInfoPanelModule::OnCreated() {
  UserInfoPanelModule::OnCreated();
  RaiseOnClick(oppTrophyButton, OnOppTrophyButtonClicked);
}
}  // namespace Corvid
