/*
 * Registers FitContent as a component, with Width and Height as properties.
 */
#include "engine/ui/FitContent.h"

#include "engine/scene/ComponentTable.h"

namespace Engine {
COMPONENT(FitContent, PROPERTY(Width), PROPERTY(Height))
}
