/*
 * Gives the grid a shift for its last line, counted in cells: with 2 places empty, the line moves
 * by 1.
 */
#include "app/shelf/layout/ExtendedGridLayoutGroup.h"

#include "engine/scene/ComponentTable.h"

namespace Corvid {

COMPONENT(ExtendedGridLayoutGroup, FLAG(Center), BASE(Grid))

double ExtendedGridLayoutGroup::GetLastLineShift(Axis axis, int emptyCells, bool isOnlyLine) const {
  // A lone line that the grid's own alignment centres would otherwise be shifted a second time.
  const bool isCentredAlready = isOnlyLine && GetShareBefore(axis) == 0.5;
  return center && !isCentredAlready ? emptyCells / 2. : 0;
}
}  // namespace Corvid
