/*
 * Names the fields by which content describes how a tooltip closes and where it stands, as in the
 * defaults of a TrackerTooltipTrigger.
 */
#include "app/ui/tooltips/TooltipSettings.h"

#include "engine/base/records/FieldList.h"
#include "engine/ui/controls/Button.h"
#include "engine/ui/layout/Rectangle.h"

namespace Corvid {
// Several close modes can be listed together, and whichever acts first closes the tooltip.
// TooltipPanel reads DisplayTime and ForceInteractionElement only when their modes are listed.
RECORD(TooltipDisplaySettings, FIELD(CloseModes, "closeModes"), FIELD(DisplayTime, "displayTime"),
       FIELD(ForceInteractionElement, "forceInteractionElement"), FIELD(CloseText, "closeText"))
RECORD(TrackerTooltipData, FIELD(RectTransform, "rectTransform"), FIELD(ShowTail, "showTail"),
       FIELD(ShowArrow, "showArrow"), FIELD(ShowScrim, "showScrim"), FIELD(ScrimOnly, "scrimOnly"),
       FIELD(BlockInput, "blockInput"), FIELD(PointerEventHandler, "pointerEventHandler"),
       FIELD(EnablePointerDrag, "enablePointerDrag"), FIELD(AutoPosition, "autoPosition"),
       FIELD(AttachLocation, "attachLocation"), FIELD(OffsetLocation, "offsetLocation"),
       FIELD(Offset, "offset"))
}  // namespace Corvid
