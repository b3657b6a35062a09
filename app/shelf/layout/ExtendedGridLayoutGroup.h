// ExtendedGridLayoutGroup: a grid whose last line, if it isn't full, stands in the middle of the others.
// Ready for small grids that should look centred.
#pragma once
#include "app/Corvid.h"
#include "engine/ui/layout/Grid.h"

namespace Corvid {
class ExtendedGridLayoutGroup final : public Grid {
 public:
  bool IsCenter() const { return center; }
  void SetCenter(bool value) { Set(center, value); }

 private:
  double GetLastLineShift(Axis axis, int emptyCells, bool isOnlyLine) const override;

  bool center = true;
};
}  // namespace Corvid
