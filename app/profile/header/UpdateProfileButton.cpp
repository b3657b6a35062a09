/*
 * While enabled, listens to the Button on its own object and opens the page of the id last given
 * to Init. With an empty id a click does nothing.
 */
#include "app/profile/header/UpdateProfileButton.h"

#include "app/profile/relations/SocialActions.h"
#include "engine/scene/ComponentTable.h"
#include "engine/scene/SceneObject.h"
#include "engine/ui/controls/Button.h"

namespace Corvid {
COMPONENT(UpdateProfileButton)

void UpdateProfileButton::OnEnabled() {
  ListenWhileEnabled(GetObject()->Get<Button>()->Clicked, &UpdateProfileButton::NavigateToProfile);
}

void UpdateProfileButton::NavigateToProfile() {
  if (!userId.empty()) Forget(SocialActions::OpenProfile(userId));
}
}  // namespace Corvid
