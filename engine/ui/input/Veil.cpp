#include "engine/ui/input/Veil.h"

#include "engine/scene/ComponentTable.h"

namespace Engine {
COMPONENT(Veil)
}  // namespace Engine
