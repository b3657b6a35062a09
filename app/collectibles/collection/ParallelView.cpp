/*
 * Writes a parallel's name and tints a graphic with the parallel's colour, whose own opacity gives
 * way to colorAlpha.
 */
#include "app/collectibles/collection/ParallelView.h"

#include "app/collectibles/models/ParallelModel.h"
#include "engine/scene/ComponentTable.h"
#include "engine/ui/Text.h"

namespace Corvid {
COMPONENT(ParallelView, FIELD(nameText), FIELD(colorGraphic), FIELD(colorAlpha))

void ParallelView::Init(const ParallelModel& parallel) {
  nameText.Try(&Text::SetText, parallel.GetName());
  colorGraphic.Try(&Visual::SetColor, parallel.GetColor().WithOpacity(colorAlpha));
}
}  // namespace Corvid
