/*
 * Registers HUD as a component without fields to fill.
 */
#include "app/shelf/diagnostics/HUD.h"

#include "engine/scene/ComponentTable.h"

namespace Corvid {

COMPONENT(HUD)
}  // namespace Corvid
