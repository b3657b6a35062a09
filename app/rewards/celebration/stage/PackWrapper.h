// PackWrapper: makes one pack of two meshes that wear the same picture, so that it can be torn in two. Its
// values go to their look, content/shaders/wrapper.glsl, whatever material they are given.
#pragma once
#include "app/Corvid.h"
#include "engine/scene/Component.h"

namespace Engine {
class Mesh;
}

namespace Corvid {
class PackWrapper final : public Component {
 public:
  // How far the tear has run along the seam, from 0 to 1.
  double GetTear() const { return tear; }
  void SetTear(double value);
  // Where the band of light lies. The light is seen from -1 to 1.
  double GetShine() const { return shine; }
  void SetShine(double value);

  void OnEnabled() override { ShowValues(); }

 private:
  void ShowValues();

  Ref<Mesh> lid, body;
  double seam = 0.1;  // how far the seam lies from the top, as a share of the pack's height
  double teeth = 1;   // how large the teeth of the ends and of the tear are; 0: the edges are straight
  double tear = 0, shine = 0;
};
}  // namespace Corvid
