/*
 * Works out how far a scroll area must scroll for a target inside it to stand at the start, and
 * moves it there. FindDestination measures afresh for each move, and its empty answer leaves that
 * area where it is. Jumps and glides alike set the offset through Move, a glide once for each
 * step.
 */
#include "app/ui/lists/widgets/ScrollRectExtension.h"

#include "app/ui/lists/scroll/Anchoring.h"
#include "engine/motion/Animate.h"
#include "engine/scene/ComponentTable.h"
#include "engine/ui/controls/ScrollArea.h"

namespace Corvid {
COMPONENT(ScrollRectExtension, FIELD(scrollRect), FIELD(targetElement),
          FIELD(HorizScrollRect, "horizScrollRect"), FIELD(horizontalTargetElement), FIELD(bufferElement),
          FIELD(transitionTime), FIELD(ease), FIELD(scrollMinimumDistance), FIELD(level),
          METHOD(JumpToPosition), METHOD(ScrollToPosition))

static Axis AxisOf(const ScrollArea& area) {
  // An area that scrolls both ways counts as vertical.
  return area.Vertical ? Axis::Y : Axis::X;
}

static void Move(ScrollArea& area, double offset) {
  // Halted first, so that leftover speed doesn't carry the area away from the offset set next.
  area.Halt();
  SetScrollOffset(*area.Content, AxisOf(area), offset);
}

void ScrollRectExtension::Initialize(Ref<ScrollArea> area, Ref<ScrollArea> horizontalArea,
                                     Ref<Rectangle> target, double time) {
  scrollRect = std::move(area);
  HorizScrollRect = std::move(horizontalArea);
  targetElement = std::move(target);
  transitionTime = time;
}

std::optional<double> ScrollRectExtension::FindDestination(const Ref<ScrollArea>& area) const {
  static constexpr size_t UPPER_LEFT = 1;
  if (!area || !(area->Vertical || area->Horizontal)) return {};
  const Axis axis = AxisOf(*area);
  const bool hasOwnTarget = axis == Axis::X && horizontalTargetElement;
  const Ref<Rectangle> target = hasOwnTarget ? horizontalTargetElement : targetElement;
  const Vector2 corner =
      area->Content->GetObject()->GetPlacement().ToLocal(target->GetCorners()[UPPER_LEFT]).Flat();
  const Box content = area->Content->GetLocal();
  // Offsets count from the start of the content, so the vertical one is taken down from the top
  // edge: with content from -1000 to 0, a corner at -300 gives 300, and a buffer 50 high makes
  // that 250.
  double destination = axis == Axis::Y ? content.Y + content.Height - corner.Y : corner.X - content.X;
  if (bufferElement && !hasOwnTarget) destination -= Along(bufferElement->GetSize(), axis);
  // A target near the end can't come all the way to the start: content of 1000 in a viewport of
  // 400 scrolls 600 at most.
  destination = Clamp(destination, 0., Along(content.Size() - area->Viewport->GetSize(), axis));
  if (std::abs(destination - GetScrollOffset(*area->Content, axis)) <= scrollMinimumDistance) return {};
  return destination;
}

void ScrollRectExtension::JumpToPosition() {
  for (const Ref<ScrollArea>& area : {scrollRect, HorizScrollRect})
    if (const std::optional<double> destination = FindDestination(area)) Move(*area, *destination);
}

void ScrollRectExtension::ScrollToPosition(double targetLevel) {
  if (const std::optional<double> destination = FindDestination(scrollRect))
    ScrollRoutine.Start(&ScrollRectExtension::ScrollOverTime, *destination, targetLevel);
  if (const std::optional<double> destination = FindDestination(HorizScrollRect))
    Move(*HorizScrollRect, level * *destination);
}

Task<> ScrollRectExtension::ScrollOverTime(double destination, double targetLevel) {
  // The destination stays as measured when the glide began. From level 0 to 0.5 with a destination
  // of 800, the area ends at 400, and a transitionTime of 2 makes that last 1.
  const auto apply = [area = scrollRect, from = level, destination, targetLevel](double share) {
    Move(*area, Mix(from, targetLevel, share) * destination);
  };
  co_await Animate(std::abs(targetLevel - level) * transitionTime, ease, apply);
}
}  // namespace Corvid
