// ButtonRow: buttons side by side, in equal parts. Where that would cut the words of one, they stand one
// below the other.
#pragma once
#include "app/Corvid.h"
#include "engine/ui/layout/Layout.h"

namespace Corvid {
class ButtonRow : public Layout {
  Needs Measure(Axis axis) override;
  void Arrange(Axis axis) override;
  // What the largest button asks for.
  double GetPreferred(Axis axis) const;
  double GetEqualWidth() const;
  bool IsStacked() const { return GetPreferred(Axis::X) > GetEqualWidth(); }

  double spacing = 0;
};
}  // namespace Corvid
