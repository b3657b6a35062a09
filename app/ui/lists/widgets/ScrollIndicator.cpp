/*
 * Compares the corners of the content with the viewport after each scroll and once at the start,
 * and shows the marks of those edges where the content sticks out.
 */
#include "app/ui/lists/widgets/ScrollIndicator.h"

#include "engine/scene/ComponentTable.h"
#include "engine/ui/controls/ScrollArea.h"

namespace Corvid {
COMPONENT(ScrollIndicator, FIELD(scrollView), FIELD(viewportOverride), FIELD(up), FIELD(down), FIELD(left),
          FIELD(right))

static constexpr double PADDING = 2;

// The overhang has to exceed the padding, so 2 units still hide the marks and 3 show them.
static void Mark(const std::vector<Ref<SceneObject>>& marks, double stickingOut) {
  for (const Ref<SceneObject>& mark : marks) mark.Show(stickingOut > PADDING);
}

void ScrollIndicator::OnCreated() {
  if (Check(scrollView, "scrollView")) Listen(scrollView->Scrolled, &ScrollIndicator::Evaluate);
}

void ScrollIndicator::Evaluate() {
  static constexpr size_t LOWER_LEFT = 0, UPPER_RIGHT = 2;
  if (!scrollView) return;
  // An override lets the marks go by another area than the one that scrolls.
  const Ref<Rectangle> viewport = viewportOverride ? viewportOverride : scrollView->Viewport;
  const Placement& placement = viewport->GetObject()->GetPlacement();
  const auto corners = scrollView->Content->GetCorners();
  const Box seen = viewport->GetLocal();
  // Both corners are taken into the viewport's own space, so that its position and scale don't
  // matter. If the viewport starts at Y -300 and the content at -500, below.Y is 200 and the down
  // marks show.
  const Vector2 below = seen.Corner() - placement.ToLocal(corners[LOWER_LEFT]).Flat();
  const Vector2 above = placement.ToLocal(corners[UPPER_RIGHT]).Flat() - seen.Corner() - seen.Size();
  // Marks of an axis that doesn't scroll are left as they are.
  if (scrollView->Horizontal) {
    Mark(left, below.X);
    Mark(right, above.X);
  }
  if (scrollView->Vertical) {
    Mark(down, below.Y);
    Mark(up, above.Y);
  }
}
}  // namespace Corvid
