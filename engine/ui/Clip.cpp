/*
 * Registers Clip as a component, with no fields listed.
 */
#include "engine/ui/Clip.h"

#include "engine/scene/ComponentTable.h"

namespace Engine {
COMPONENT(Clip)
}
