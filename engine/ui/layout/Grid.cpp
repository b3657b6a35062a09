/*
 * Measures and places children in cells of one size. Measure gives the least and the wanted length
 * along an axis, and Arrange turns each child's index into a cell. Fixed columns win over fixed
 * rows, and with neither the room decides. The height needed may depend on how many cells fit
 * across, so it relies on the width being settled.
 */
#include "engine/ui/layout/Grid.h"

#include "engine/scene/ComponentTable.h"

namespace Engine {
COMPONENT(Grid, PROPERTY(CellSize), PROPERTY(Spacing), PROPERTY(StartCorner), PROPERTY(Order),
          PROPERTY(Columns), PROPERTY(Rows), BASE(Layout))

static int DivideUp(int count, int by) {
  return (count + by - 1) / by;
}

double Grid::GetLength(Axis axis, int cells) const {
  return cells > 0 ? Along(cellSize, axis) * cells + Along(spacing, axis) * (cells - 1) : 0;
}

int Grid::CountFitting(Axis axis) const {
  static constexpr double TOLERANCE = 0.001;
  const double step = Along(cellSize + spacing, axis);
  // The last cell needs no spacing after it, so one is added to the room: 320 with cells of 100
  // and spacing of 10 gives 330 / 110 = 3. The tolerance keeps a rounding error from costing the
  // third.
  const double fitting = step > 0 ? (GetRoom(axis) + Along(spacing, axis) + TOLERANCE) / step : 1;
  // At least 1, as Arrange divides by this count, and bounded so that it fits an int.
  return int(std::clamp(fitting, 1., 1e6));
}

Needs Grid::Measure(Axis axis) {
  const int count = CountChildren();
  int least = 1, wanted = 1;
  if (axis == Axis::X) {
    least = wanted = columns > 0 ? columns : rows > 0 ? DivideUp(count, rows) : 0;
    // Ten children want 4 columns, the root rounded up, but can do with 1.
    if (columns == 0 && rows == 0) least = 1, wanted = int(std::ceil(std::sqrt(count)));
  } else {
    const int across = columns > 0 ? columns : rows > 0 ? 0 : CountFitting(Axis::X);
    least = wanted = across > 0 ? DivideUp(count, across) : rows;
  }
  const int padding = GetPadding().Along(axis);
  return {padding + GetLength(axis, least), padding + GetLength(axis, wanted)};
}

// Which child stands where depends on both axes, so the pass for heights settles the places across once more.
void Grid::Arrange(Axis axis) {
  const int count = CountChildren();
  if (count == 0) return;
  int across = CountFitting(Axis::X), down = CountFitting(Axis::Y);
  if (columns > 0)
    across = columns, down = DivideUp(count, columns);
  else if (rows > 0)
    across = DivideUp(count, rows), down = rows;
  const bool byRows = order == GridOrder::Rows;
  // Seven children in rows of 3 make 3 lines. Two children with 5 columns have a longest line of
  // 2, and only these 2 cells are aligned in the room.
  const int inLine = byRows ? across : down, lines = DivideUp(count, inLine),
            longest = std::min(count, inLine);
  const int used[] = {byRows ? longest : lines, byRows ? lines : longest};
  const bool fromRight = int(startCorner) % 2 == 1, fromBelow = int(startCorner) >= 2;

  for (const Axis each : {Axis::X, Axis::Y}) {
    if (each > axis) break;
    const bool alongLine = byRows == (each == Axis::X), turned = each == Axis::X ? fromRight : fromBelow;
    const double start = (GetRoom(each) - GetLength(each, used[int(each)])) * GetShareBefore(each);
    // Seven children in lines of 3 leave 9 - 7 = 2 cells empty.
    const double shift = alongLine ? GetLastLineShift(each, lines * inLine - count, lines == 1) : 0;
    int index = 0;
    EachChild([&](Rectangle& child) {
      double cell = alongLine ? index % inLine : index / inLine;
      if (index / inLine == lines - 1) cell += shift;
      // Mirrored after the shift, so the shift turns round as well: of 3 cells, 0 becomes 2, and
      // 0.5 becomes 1.5.
      if (turned) cell = used[int(each)] - 1 - cell;
      Put(child, each, start + cell * Along(cellSize + spacing, each), Along(cellSize, each));
      ++index;
    });
  }
}
}  // namespace Engine
