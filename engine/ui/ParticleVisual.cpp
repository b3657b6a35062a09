/*
 * Paints each spark of the object's Particles as a quad moved to the spark's place. Follow runs
 * every late frame and again before painting, so unit and material are current.
 */
#include "engine/ui/ParticleVisual.h"

#include "engine/draw/Material.h"
#include "engine/draw/Painter.h"
#include "engine/draw/pictures/Texture.h"
#include "engine/draw/space/Particles.h"
#include "engine/scene/ComponentTable.h"
#include "engine/scene/SceneObject.h"

namespace Engine {
COMPONENT(ParticleVisual, FIELD(byWidth), BASE(Visual))

// Sparks need a white picture of their own, not a spot of a shared page: looks want `uv` to run across each.
static std::shared_ptr<Texture> FindWhitePicture() {
  // All visuals share one picture, which goes with its last user and is made anew when next
  // needed.
  static std::weak_ptr<Texture> known;
  std::shared_ptr<Texture> white = known.lock();
  if (!white) known = white = Texture::Make(Bitmap{1, 1, {255, 255, 255, 255}});
  return white;
}

void ParticleVisual::OnCreated() {
  white = FindWhitePicture();
  particles = GetObject()->Get<Particles>();
  if (Check(particles, "particles")) particles->PutOnCanvas(1);
}

void ParticleVisual::Follow() {
  if (!particles) return;
  // An area 300 wide makes one length of the sparks 300 units; otherwise the 1 from OnCreated
  // stays.
  if (byWidth) particles->PutOnCanvas(GetArea().Width);
  SetMaterial(particles->GetMaterial());
}

void ParticleVisual::Draw(Painter& painter) {
  if (!particles || !particles->IsEnabled()) return;
  Follow();
  const std::shared_ptr<Texture> own = GetMaterial() ? GetMaterial()->GetMainTexture() : nullptr;
  for (const SparkView& spark : particles->See()) {
    std::array<Vector2, 4> corners = spark.GetCorners();
    for (Vector2& corner : corners) corner += spark.At.Flat();
    painter.DrawQuad(corners, own ? own : white, spark.Shade * GetColor());
  }
}
}  // namespace Engine
