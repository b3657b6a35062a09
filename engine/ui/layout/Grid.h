// Grid: children in cells of one size, row by row or column by column.
#pragma once
#include <boost/describe/enum.hpp>

#include "engine/ui/layout/Layout.h"

namespace Engine {
BOOST_DEFINE_ENUM_CLASS(GridCorner, UpperLeft, UpperRight, LowerLeft, LowerRight)
BOOST_DEFINE_ENUM_CLASS(GridOrder, Rows, Columns)

class Grid : public Layout {
 public:
  Vector2 GetCellSize() const { return cellSize; }
  void SetCellSize(Vector2 value) { Set(cellSize, value); }
  Vector2 GetSpacing() const { return spacing; }
  void SetSpacing(Vector2 value) { Set(spacing, value); }
  // The corner is where the first child stands, and the order tells what is filled first.
  GridCorner GetStartCorner() const { return startCorner; }
  void SetStartCorner(GridCorner value) { Set(startCorner, value); }
  GridOrder GetOrder() const { return order; }
  void SetOrder(GridOrder value) { Set(order, value); }
  // A count of 0 means as many as there is room for. Fixed columns come before fixed rows.
  int GetColumns() const { return columns; }
  void SetColumns(int value) { Set(columns, std::max(0, value)); }
  int GetRows() const { return rows; }
  void SetRows(int value) { Set(rows, std::max(0, value)); }

 protected:
  // By how many cells the last line, which lies along this axis and isn't full, moves towards its empty end.
  virtual double GetLastLineShift(Axis /*axis*/, int /*emptyCells*/, bool /*isOnlyLine*/) const { return 0; }

 private:
  Needs Measure(Axis axis) override;
  void Arrange(Axis axis) override;
  // How many cells fit into the present room, and at least one.
  int CountFitting(Axis axis) const;
  double GetLength(Axis axis, int cells) const;

  Vector2 cellSize{100, 100}, spacing;
  GridCorner startCorner = GridCorner::UpperLeft;
  GridOrder order = GridOrder::Rows;
  int columns = 0, rows = 0;
};
}  // namespace Engine
