/*
 * Sums up, for one object at a time, the colour of the active lights that reach it. The lights
 * enlist themselves in a shared roster, which On() walks anew with each call.
 */
#include "engine/draw/space/Light.h"

#include "engine/draw/Shown.h"
#include "engine/scene/ComponentTable.h"
#include "engine/scene/Roster.h"
#include "engine/scene/SceneObject.h"

namespace Engine {
COMPONENT(Light, PROPERTY(Color), PROPERTY(Intensity), PROPERTY(Range), BASE(Reach))

static Roster<Light> lights;

void Light::Enlist() {
  lights.Add(*this);
}

Color Light::On(const SceneObject& object) {
  // Empty means that no light came near enough, which gives white. A light of no strength still
  // counts and gives black.
  std::optional<Color> sum;
  lights.Each([&](const Light& light) {
    if (!light.IsActive() || !light.Reaches(object)) return;
    const Vector3 way = object.GetPlacement().GetPosition() - light.GetObject()->GetPlacement().GetPosition();
    // The strength falls evenly with the distance between the two positions: with range 10, a
    // light 4 away gives 0.6.
    const double share = light.range > 0 ? 1 - way.Length() / light.range : 1;
    if (share < 0) return;
    const auto strength = float(light.intensity * share);
    const Color before = sum.value_or(BLACK);
    sum = {before.R + light.color.R * strength, before.G + light.color.G * strength,
           before.B + light.color.B * strength, 1};
  });
  return sum.value_or(WHITE);
}

void Light::SetColor(const Color& value) {
  SetShown(color, value);
}
void Light::SetIntensity(double value) {
  SetShown(intensity, value);
}
void Light::SetRange(double value) {
  SetShown(range, value);
}
}  // namespace Engine
