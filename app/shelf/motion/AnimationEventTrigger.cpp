/*
 * Makes the event and the method that raises it known to content by name.
 */
#include "app/shelf/motion/AnimationEventTrigger.h"

#include "engine/scene/ComponentTable.h"

namespace Corvid {

COMPONENT(AnimationEventTrigger, FIELD(Triggered, "triggerFunction"), METHOD(TriggerAnimation))
}  // namespace Corvid
