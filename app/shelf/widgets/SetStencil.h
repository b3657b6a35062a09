// SetStencilImage, SetStencilRenderer: give a widget or a mesh a material of its own that carries these
// values of a stencil. They change nothing that is seen: what has to be cut off has a Clip. Ready for scenes
// that were made for stencils.
#pragma once
#include "app/Corvid.h"
#include "engine/scene/Component.h"

namespace Engine {
class Material;
class Mesh;
class Visual;
}  // namespace Engine

namespace Corvid {
class SetStencilImage final : public Component {
 public:
  void OnEnabled() override { Run(&SetStencilImage::SetMaterial); }

 private:
  Task<> SetMaterial();

  Ref<Visual> graphic;
  int reference = 0, Compare = 0, Pass = 0;
  bool alphaClip = true;
  std::shared_ptr<Material> foundMat;
};

class SetStencilRenderer final : public Component {
 public:
  void OnEnabled() override { Run(&SetStencilRenderer::SetMaterial); }

 private:
  Task<> SetMaterial();

  Ref<Mesh> render;
  int reference = 0, Compare = 0, Pass = 0, Fail = 0, ZFail = 0;
  bool alphaClip = true;
  std::shared_ptr<Material> foundMat;
};
}  // namespace Corvid
