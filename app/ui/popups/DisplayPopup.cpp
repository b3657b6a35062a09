/*
 * Enters both display popups in the component table with their bases.
 */
#include "app/ui/popups/DisplayPopup.h"

#include "engine/scene/ComponentTable.h"

namespace Corvid {
COMPONENT(DisplayPopup, BASE(CancellablePopup))
COMPONENT(TheaterModePopup, BASE(DisplayPopup))
}  // namespace Corvid
