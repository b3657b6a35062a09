// FitScroll: lets the scroll area beside it ask for just the height of its content. Where it gets less it
// scrolls, otherwise it is locked.
//
//   "FitScroll": { "filled": "Items" }  // the content is at least as high as what is seen of it
#pragma once
#include "app/Corvid.h"
#include "engine/ui/layout/Layout.h"

namespace Corvid {
class FitScroll : public Layout {
 public:
  void OnResized() override;
  void OnLateFrame() override;

 private:
  Needs Measure(Axis axis) override;
  void Arrange(Axis) override {}  // the scroll area moves its content

  Ref<SizeHint> filled;
};
}  // namespace Corvid
