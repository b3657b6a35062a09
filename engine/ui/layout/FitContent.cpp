/*
 * Registers FitContent with Width and Height as its properties.
 */
#include "engine/ui/layout/FitContent.h"

#include "engine/scene/ComponentTable.h"

namespace Engine {
COMPONENT(FitContent, PROPERTY(Width), PROPERTY(Height))
}
