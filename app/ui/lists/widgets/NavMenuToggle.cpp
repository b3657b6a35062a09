/*
 * Both buttons flip one flag, and a change of it shows or hides the menu, plays the matching
 * animation and raises OnToggled.
 */
#include "app/ui/lists/widgets/NavMenuToggle.h"

#include "engine/motion/Animator.h"
#include "engine/scene/ComponentTable.h"
#include "engine/ui/controls/Button.h"

namespace Corvid {
COMPONENT(NavMenuToggle, FIELD(toggleNavMenuButton), FIELD(backgroundButton), FIELD(navMenu), FIELD(animator),
          FIELD(openAnim), FIELD(closeAnim))

void NavMenuToggle::OnCreated() {
  for (const Ref<Button>& button : {toggleNavMenuButton, backgroundButton})
    if (button) Listen(button->Clicked, &NavMenuToggle::OnToggle);
  // Called directly because SetVisible would ignore a false that visible already holds. Listeners
  // present by now hear of this first state too.
  UpdateVisibility(false);
}

void NavMenuToggle::SetVisible(bool value) {
  if (std::exchange(visible, value) != value) UpdateVisibility(false);
}

void NavMenuToggle::UpdateVisibility(bool immediate) {
  navMenu.Show(visible);
  if (animator) Forget(animator->Play(visible ? openAnim : closeAnim, immediate ? 1 : 0));
  OnToggled.Raise(visible);
}
}  // namespace Corvid
