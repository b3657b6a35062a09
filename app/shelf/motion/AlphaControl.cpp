/*
 * Puts the material's value at 0, then runs a linear animation of two seconds that writes it
 * through the same function.
 */
#include "app/shelf/motion/AlphaControl.h"

#include "engine/draw/space/Mesh.h"
#include "engine/motion/Animate.h"
#include "engine/scene/ComponentTable.h"
#include "engine/scene/SceneObject.h"

namespace Corvid {

COMPONENT(AlphaControl)

void AlphaControl::OnStarted() {
  static constexpr double SECONDS = 2;
  const std::shared_ptr<Material> material = GetObject()->Get<Mesh>()->OwnMaterial();
  if (!material) return;
  // The function holds the material by shared pointer, so it stays alive for as long as the
  // animation can write to it.
  const auto apply = [material](double alpha) { material->SetNumber("_p", alpha); };
  apply(0);
  Run([&] { return Animate(SECONDS, Ease::Type::Linear, apply); });
}
}  // namespace Corvid
