/*
 * Checks for the header at creation, and hands it a newly made ProfileViewModel each time the
 * component is enabled.
 */
#include "app/shelf/profiles/OwnAvatarView.h"

#include "app/profile/header/ProfileHeaderView.h"
#include "engine/scene/ComponentTable.h"

namespace Corvid {
COMPONENT(OwnAvatarView, FIELD(profileHeaderView))

void OwnAvatarView::OnCreated() {
  Check(profileHeaderView, "profileHeaderView");
}

void OwnAvatarView::OnEnabled() {
  profileHeaderView.Try(&ProfileHeaderView::SetProfile, ProfileViewModel(), false);
}
}  // namespace Corvid
