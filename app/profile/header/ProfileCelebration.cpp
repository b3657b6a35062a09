/*
 * Puts the text on the label, if there is one, and starts the animation without waiting for its
 * end.
 */
#include "app/profile/header/ProfileCelebration.h"

#include "engine/motion/Animator.h"
#include "engine/scene/ComponentTable.h"
#include "engine/ui/Text.h"

namespace Corvid {
COMPONENT(ProfileCelebration, FIELD(animator), FIELD(textField))

void ProfileCelebration::Play(const std::string& text) {
  if (textField && !text.empty()) textField->SetText(text);
  Forget(animator->Play(ANIM_STATE));
}
}  // namespace Corvid
