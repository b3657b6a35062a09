#include "app/shelf/widgets/ScrollCompanions.h"

#include "engine/scene/ComponentTable.h"
#include "engine/ui/controls/ScrollArea.h"
#include "engine/ui/layout/Rectangle.h"

namespace Corvid {
COMPONENT(ScrollRectOffSet)
COMPONENT(ScrollRectButtonNoDrag, FIELD(onClick))

void ScrollRectOffSet::OnResized() {
  const Ref<ScrollArea> area = GetObject()->GetAbove<ScrollArea>();
  if (!area) return;
  Rectangle& own = *Rectangle::Of(*GetObject());
  const double higher = own.GetHeight() - area->Viewport->GetHeight();
  if (higher > 0) own.SetPosition(own.GetPosition() + Vector2{0, higher});
}

// A drag is no click. The scroll area beside the button has heard of the drag itself.
void ScrollRectButtonNoDrag::OnClick(PointerEvent& event) {
  if (!event.Dragging) onClick.Raise();
}
}  // namespace Corvid
