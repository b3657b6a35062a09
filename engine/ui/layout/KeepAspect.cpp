/*
 * Lists the part's mode, ratio and least width in the component table.
 */
#include "engine/ui/layout/KeepAspect.h"

#include "engine/scene/ComponentTable.h"

namespace Engine {
COMPONENT(KeepAspect, PROPERTY(Mode), PROPERTY(Ratio), PROPERTY(LeastWidth))
}
