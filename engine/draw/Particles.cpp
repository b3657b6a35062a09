/*
 * Lists Particles as a component, with StartColor as its property.
 */
#include "engine/draw/Particles.h"

#include "engine/scene/ComponentTable.h"

namespace Engine {
COMPONENT(Particles, PROPERTY(StartColor))
}
