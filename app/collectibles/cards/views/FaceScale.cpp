/*
 * In each late frame the parent's width sets the scale, and a changed layout size makes up for it.
 */
#include "app/collectibles/cards/views/FaceScale.h"

#include "engine/scene/ComponentTable.h"
#include "engine/scene/SceneObject.h"
#include "engine/ui/layout/Rectangle.h"

namespace Corvid {

COMPONENT(FaceScale)

void FaceScale::OnLateFrame() {
  static constexpr double WIDTH = 368;
  const Vector2 face = GetObject()->GetParent()->Get<Rectangle>()->GetSize();
  const double scale = face.X / WIDTH;
  // A face that has no width yet would lead to a division by zero.
  if (scale <= 0) return;
  const Ref<Rectangle> own = GetObject()->Get<Rectangle>();
  const Vector2 room = face * (own->GetAnchorMax() - own->GetAnchorMin());
  // On a face 184 wide the scale is 0.5. A room 100 wide then gets 100 extra, and its 200 shrink
  // to 100 again.
  own->SetExtraSize(room / scale - room);
  GetObject()->GetPlacement().SetLocalScale({scale, scale, 1});
}
}  // namespace Corvid
