// ParticleVisual: draws the Particles of its object in its place on a canvas, around its pivot, tinted by its
// colour. Their lengths are units of the canvas.
#pragma once
#include "engine/ui/Visual.h"

namespace Engine {
class Particles;

class ParticleVisual final : public Visual {
 public:
  void OnCreated() override;
  void OnLateFrame() override { Follow(); }

 private:
  void Draw(Painter& painter) override;
  bool IsStale() const override { return true; }
  void Follow();

  // Makes the width the unit of the sparks: what suits a card in space then suits a flat one of any size.
  bool byWidth = false;

  Ref<Particles> particles;
  std::shared_ptr<Texture> white;
};
}  // namespace Engine
