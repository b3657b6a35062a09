#include "engine/ui/TouchArea.h"

#include "engine/scene/ComponentTable.h"

namespace Engine {
COMPONENT(TouchArea, BASE(Visual))
}  // namespace Engine
