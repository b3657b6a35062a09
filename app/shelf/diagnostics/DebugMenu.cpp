/*
 * Registers the component types of the developers' menu, so that scenes can hold them; they have
 * no fields to fill, so each entry gives just its type.
 */
#include "app/shelf/diagnostics/DebugMenu.h"

#include "engine/scene/ComponentTable.h"

namespace Corvid {
COMPONENT(DebugMenu)
COMPONENT(DebugMain)
COMPONENT(DebugLog)
COMPONENT(DebugStore)
COMPONENT(DebugAppPlatform)
COMPONENT(DebugOption_RGBColor)
COMPONENT(DebugOption_Slider)
COMPONENT(VfxDebugMenu)
COMPONENT(VfxDebugContainer)
COMPONENT(RedemptionCelebrationDebugContainer)
COMPONENT(RedemptionCelebrationDebugMenu)
COMPONENT(RedemptionCelebrationDebugSetProgress)
COMPONENT(RedemptionCelebrationDebugTheme)
COMPONENT(RedemptionCelebrationDebugThemeData)
COMPONENT(RedemptionCelebrationDebugThemeData_Campaign)
}  // namespace Corvid
