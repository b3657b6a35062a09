/*
 * One component tells its listeners when it is resized, while the other reads its targets' sizes
 * in each frame, so it needs no word from them.
 */
#include "app/shelf/layout/RectFollowers.h"

#include "engine/scene/ComponentTable.h"
#include "engine/ui/layout/Rectangle.h"

namespace Corvid {

COMPONENT(RectTransformChangeTrigger, FIELD(OnDimensionsChanged, "onDimensionsChanged"))
COMPONENT(RectSizeFilter, FIELD(withTarget), FIELD(heightTarget))

Ref<Rectangle> RectTransformChangeTrigger::GetRectTransform() const {
  return Rectangle::Of(*GetObject());
}

void RectSizeFilter::OnFrame() {
  Rectangle* own = Rectangle::Of(*GetObject());
  if (!own) return;
  const Vector2 size = own->GetExtraSize();
  // A target's full length becomes the extra size, which counts on anchors that lie together on
  // that axis. An axis without a target gets its own value back.
  own->SetExtraSize(
      {withTarget ? withTarget->GetWidth() : size.X, heightTarget ? heightTarget->GetHeight() : size.Y});
}
}  // namespace Corvid
