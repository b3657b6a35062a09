/*
 * Registers the marker that Gesture looks for on tapped objects.
 */
#include "engine/ui/input/Fixture.h"

#include "engine/scene/ComponentTable.h"

namespace Engine {
COMPONENT(Fixture)
}  // namespace Engine
