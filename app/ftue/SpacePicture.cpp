/*
 * Sizes the camera's target to this object's rectangle on screen and gives the same texture to the
 * picture.
 */
#include "app/ftue/SpacePicture.h"

#include "engine/draw/pictures/TargetTexture.h"
#include "engine/draw/space/Camera.h"
#include "engine/scene/ComponentTable.h"
#include "engine/ui/Picture.h"
#include "engine/ui/layout/Rectangle.h"

namespace Corvid {
COMPONENT(SpacePicture, FIELD(camera), FIELD(picture))

void SpacePicture::OnResized() {
  const Vector2 size = Rectangle::Of(*GetObject())->GetOnScreen().Size();
  // At least one pixel each way: 99.6 by 0.2 becomes 100 by 1.
  const int width = std::max(1, int(std::lround(size.X))), height = std::max(1, int(std::lround(size.Y)));
  const auto& former = camera->GetTarget();
  // OnEnabled comes here too; an unchanged size keeps its target.
  if (former && former->GetWidth() == width && former->GetHeight() == height) return;
  const auto target = TargetTexture::Take(width, height);
  camera->SetTarget(target);
  picture->SetTexture(target);
}
}  // namespace Corvid
