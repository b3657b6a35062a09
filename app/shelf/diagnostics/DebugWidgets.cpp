/*
 * Registers two empty components, so that scenes can hold them.
 */
#include "app/shelf/diagnostics/DebugWidgets.h"

#include "engine/scene/ComponentTable.h"

namespace Corvid {
COMPONENT(ConsoleGui)
COMPONENT(TimeScaler)
}  // namespace Corvid
