/*
 * Places an element at a point of a box by setting its pivot, snapping that pivot to the point,
 * and then matching sizes where asked.
 */
#include "app/ui/utilities/RectTransformAttach.h"

#include "app/ui/utilities/RectTransformExtensions.h"
#include "engine/scene/ComponentTable.h"
#include "engine/ui/layout/Rectangle.h"

namespace Corvid {

RECORD(RectTransformAttach, FIELD(RectTransform, "rectTransform"), FIELD(AttachLocation, "attachLocation"),
       FIELD(OffsetLocation, "offsetLocation"), FIELD(Offset, "offset"), FIELD(MatchWidth, "matchWidth"),
       FIELD(MatchHeight, "matchHeight"))

void RectTransformAttach::Attach(const Box& attachTo) const {
  if (!RectTransform) return;
  // Snapping places the pivot, so the pivot has to be chosen first.
  RectTransformExtensions::SetPivotLocation(RectTransform, OffsetLocation);
  RectTransformExtensions::SnapToLocalRect(RectTransform, attachTo, AttachLocation, Offset);
  if (MatchWidth) RectTransform->SetWidth(attachTo.Width);
  if (MatchHeight) RectTransform->SetHeight(attachTo.Height);
}

void RectTransformAttach::Attach(const Box& attachTo, const Box& bounds) const {
  if (!RectTransform) return;
  Attach(attachTo);
  // This comes last because it needs the final size and position: a matched width may be what
  // reaches over the bounds.
  RectTransformExtensions::FitInsideLocalRect(RectTransform, bounds);
}
}  // namespace Corvid
