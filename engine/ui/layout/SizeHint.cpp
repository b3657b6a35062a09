/*
 * Names what the component offers: each size as a pair and as its single lengths, plus one flag.
 */
#include "engine/ui/layout/SizeHint.h"

#include "engine/scene/ComponentTable.h"

namespace Engine {
COMPONENT(SizeHint, PROPERTY(Minimum), PROPERTY(Preferred), PROPERTY(Flexible), PROPERTY(MinimumWidth),
          PROPERTY(MinimumHeight), PROPERTY(PreferredWidth), PROPERTY(PreferredHeight),
          PROPERTY(FlexibleWidth), PROPERTY(FlexibleHeight), FLAG(Ignored))
}
