/*
 * Keeps a light's colour and strength apart and joins them on its mesh, so either can be animated
 * alone. Values set while inactive are shown on enabling.
 */
#include "app/rewards/celebration/stage/StageLight.h"

#include "engine/draw/space/Mesh.h"
#include "engine/draw/space/Particles.h"
#include "engine/scene/ComponentTable.h"
#include "engine/scene/SceneObject.h"

namespace Corvid {

COMPONENT(StageLight, FIELD(mesh), FIELD(sparks), PROPERTY(Color), PROPERTY(Strength), METHOD(Burst))

void StageLight::SetColor(const Color& value) {
  color = value;
  if (IsActive()) ShowLight();
}

void StageLight::SetStrength(double value) {
  strength = value;
  if (IsActive()) ShowLight();
}

void StageLight::ShowLight() {
  // Only the opacity is clamped: a strength of 1.5 is kept as it is but drawn as 1.
  mesh->SetColor(color.WithOpacity(float(std::clamp(strength, 0., 1.))));
  mesh->SetEnabled(strength > 0);  // even an unseen light would be drawn over most of the screen
}

void StageLight::Burst() {
  // Colours are set before Play, and nowhere else, so a later SetColor reaches the sparks with the
  // next burst.
  for (const Ref<Particles>& source : sparks->GetObject()->GetAllBelow<Particles>())
    source->SetStartColor(color);
  sparks->Play();
}
}  // namespace Corvid
