// ScrollRectExtension: brings something that lies in a scroll area to its start, at once or in a glide.
#pragma once
#include "app/Corvid.h"
#include "engine/motion/Ease.h"
#include "engine/scene/Component.h"

namespace Corvid {
class ScrollRectExtension : public Component {
 public:
  void Initialize(Ref<ScrollArea> area, Ref<ScrollArea> horizontalArea, Ref<Rectangle> target, double time);
  void JumpToPosition();
  // Level 0 is the start of the content, 1 the target.
  void ScrollToPosition(double targetLevel);

 private:
  // Where to scroll to. None when the area is near enough already.
  std::optional<double> FindDestination(const Ref<ScrollArea>& area) const;
  Task<> ScrollOverTime(double destination, double targetLevel);

  Ref<ScrollArea> scrollRect, HorizScrollRect;
  Ref<Rectangle> targetElement, horizontalTargetElement;
  Ref<Rectangle> bufferElement;  // leaves room of this size before the target
  double transitionTime = 0;     // for a whole level
  Ease::Type ease{};
  double scrollMinimumDistance = 10;
  double level = 0;  // where glides begin
  Routine ScrollRoutine{this};
};
}  // namespace Corvid
