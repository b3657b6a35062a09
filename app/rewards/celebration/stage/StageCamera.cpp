/*
 * Places the camera anew in each late frame, so that the stage follows its window when the layout
 * or the screen changes.
 */
#include "app/rewards/celebration/stage/StageCamera.h"

#include "engine/draw/space/Camera.h"
#include "engine/draw/space/Lens.h"
#include "engine/scene/ComponentTable.h"
#include "engine/scene/SceneObject.h"
#include "engine/ui/layout/Rectangle.h"

namespace Corvid {

COMPONENT(StageCamera, FIELD(camera), FIELD(window), FIELD(size))

void StageCamera::OnLateFrame() {
  const Box area = window->GetOnScreen();
  // The tighter side decides: 800 by 600 pixels for a size of 4 by 2 gives min(200, 300) = 200
  // pixels per unit.
  const double pixelsPerUnit = std::min(area.Width / size.X, area.Height / size.Y);
  // A window without area would lead to a division by zero below, so the camera stays where it
  // was.
  if (pixelsPerUnit <= 0) return;
  const Vector2 middle = camera->GetPixels() / 2;
  const Vector2 aside = (middle - area.Center()) / pixelsPerUnit;
  // With 200 pixels per unit, a middle.Y of 500 is 2.5 units; a lens half of 0.5 then needs a
  // distance of 5.
  const double distance = middle.Y / pixelsPerUnit / camera->GetLens().Half.Y;
  GetObject()->GetPlacement().SetLocalPosition({aside.X, aside.Y, -distance});
}
}  // namespace Corvid
