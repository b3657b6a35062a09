/*
 * Ties the corner colours to their keys in content, such as "lowerLeft" for LowerLeft.
 */
#include "app/ui/art/GradientColor.h"

#include "engine/scene/ComponentTable.h"

namespace Corvid {
RECORD(Tint, FIELD(LowerLeft, "lowerLeft"), FIELD(LowerRight, "lowerRight"), FIELD(UpperRight, "upperRight"),
       FIELD(UpperLeft, "upperLeft"))
RECORD(GradientColor, FIELD(ColorGradient), FIELD(ColorGradientPreset))
}  // namespace Corvid
