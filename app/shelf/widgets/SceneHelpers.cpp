/*
 * Lists the fields of a few scene components and moves the one that acts: a follower that keeps
 * the Y and Z it was created with and takes its X from the target.
 */
#include "app/shelf/widgets/SceneHelpers.h"

#include "engine/draw/space/Camera.h"
#include "engine/scene/ComponentTable.h"
#include "engine/scene/SceneObject.h"
#include "engine/ui/Picture.h"

namespace Corvid {

COMPONENT(SimpleCameraFollow, FIELD(target))
COMPONENT(CollectibleRewardTemplate, FIELD(CollectibleAttach, "collectibleAttach"))
COMPONENT(Note, FIELD(title), FIELD(note))
COMPONENT(UIEditorSceneSettings, FIELD(BackgroundCamera, "backgroundCamera"),
          FIELD(BackgroundRender, "backgroundRender"), FIELD(BackgroundColor, "backgroundColor"))
COMPONENT(GameStatsOverlay)

void SimpleCameraFollow::OnCreated() {
  startPos = GetObject()->GetPlacement().GetPosition();
}

void SimpleCameraFollow::OnFrame() {
  if (!target) return;
  Placement& own = GetObject()->GetPlacement();
  const Vector3 goal{target->GetPlacement().GetPosition().X, startPos.Y, startPos.Z};
  // A gap of 10 shrinks by 0.2 in a frame of 0.02 seconds; the cap at 1 keeps a long frame from
  // overshooting the goal.
  own.SetPosition(Mix(own.GetPosition(), goal, std::min(FrameTime(), 1.)));
}
}  // namespace Corvid
