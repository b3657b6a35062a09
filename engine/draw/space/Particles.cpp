#include "engine/draw/space/Particles.h"

#include "engine/scene/ComponentTable.h"

namespace Engine {
COMPONENT(Particles, PROPERTY(StartColor))
}
