/*
 * Drives three independent ornaments. The orbit marker gets its labels, colours and speed once at
 * the start, and later only its rotation is corrected. The liquid takes a material at creation and
 * hands it the object's plane in every frame. The surfaces take turns through a counter that all
 * instances share, which moves on each time one of them is enabled.
 */
#include "app/shelf/art/Ornaments.h"

#include "engine/draw/space/Mesh.h"
#include "engine/motion/Animator.h"
#include "engine/scene/ComponentTable.h"
#include "engine/scene/SceneObject.h"
#include "engine/ui/Picture.h"
#include "engine/ui/Text.h"

namespace Corvid {

COMPONENT(FollowOrbitDisplay, FIELD(displayColor), FIELD(trackedObjectName), FIELD(trackedObjectNumber),
          FIELD(trackedObjectSpeed), FIELD(trackedObjectRoot), FIELD(orbitPathImage),
          FIELD(trackedObjectImage), FIELD(trackedObjectNameField), FIELD(trackedObjectNumberField),
          FIELD(orbitAnimator))
COMPONENT(LiquidPlane, FIELD(renderer))
COMPONENT(SurfaceEffectsRandomizer, FIELD(surfaces))

void FollowOrbitDisplay::OnStarted() {
  trackedObjectNameField->SetText(trackedObjectName);
  trackedObjectNameField->SetColor(displayColor);
  trackedObjectNumberField->SetText(std::to_string(trackedObjectNumber));
  trackedObjectNumberField->SetColor(displayColor);
  trackedObjectImage->SetColor(displayColor);
  // The path has the marker's colour at half opacity, so that it stays behind the marker.
  orbitPathImage->SetColor(displayColor.WithOpacity(.5));
  orbitAnimator->SetEnabled(true);
  orbitAnimator->Set("Direction", trackedObjectSpeed);
}

void FollowOrbitDisplay::OnLateFrame() {
  // Clears the rotation late in the frame, which undoes a turn given to the marker earlier in it.
  if (trackedObjectRoot) trackedObjectRoot->GetPlacement().SetRotation({});
}

void LiquidPlane::OnCreated() {
  // If the renderer is unset, mat stays null and OnFrame does nothing.
  if (Check(renderer, "renderer")) mat = renderer->OwnMaterial();
}

void LiquidPlane::OnFrame() {
  if (!mat) return;
  const Placement& placement = GetObject()->GetPlacement();
  const Vector3 up = placement.GetRotation() * Vector3{0, 1, 0};
  // The first three numbers are the normal, the fourth is the negated distance, so a point p lies
  // on the plane when Dot(up, p) plus the fourth is zero. An upright object at height 2 gives 0,
  // 1, 0, -2.
  mat->SetVector("_Plane", {float(up.X), float(up.Y), float(up.Z), float(-Dot(up, placement.GetPosition()))});
}

void SurfaceEffectsRandomizer::OnEnabled() {
  if (surfaces.empty()) return;
  // The remainder is needed on reading too, since the counter may come from an instance with more
  // surfaces. If it stands at 4 and there are 3 here, surface 1 is shown and the counter becomes
  // 2.
  const size_t shown = displayIndex % surfaces.size();
  displayIndex = (shown + 1) % surfaces.size();
  surfaces[shown].Show();
}

void SurfaceEffectsRandomizer::OnDisabled() {
  // Hides them all, so the index that was shown need not be remembered.
  for (const Ref<SceneObject>& surface : surfaces) surface.Show(false);
}
}  // namespace Corvid
