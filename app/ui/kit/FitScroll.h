// FitScroll: lets the scroll area beside it ask for just the height of its content. Where it gets less it
// scrolls, otherwise it is locked.
#pragma once
#include "app/Corvid.h"
#include "engine/ui/layout/Layout.h"

namespace Corvid {
class FitScroll : public Layout {
 public:
  void OnLateFrame() override;

 private:
  Needs Measure(Axis axis) override;
  void Arrange(Axis) override {}  // the scroll area moves its content
};
}  // namespace Corvid
