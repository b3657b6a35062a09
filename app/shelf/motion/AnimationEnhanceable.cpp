/*
 * Writes the level into the animator's parameter at each refresh, and once more whenever the
 * component is enabled.
 */
#include "app/shelf/motion/AnimationEnhanceable.h"

#include "engine/motion/Animator.h"
#include "engine/scene/ComponentTable.h"

namespace Corvid {

COMPONENT(AnimationEnhanceable, FIELD(animator), FIELD(parameter), BASE(Enhanceable))

void AnimationEnhanceable::RefreshLevel() {
  animator.Try(&Animator::Set, parameter, GetLevel());
}
}  // namespace Corvid
