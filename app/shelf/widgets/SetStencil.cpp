/*
 * Gives a visual, or the first slot of a mesh, a material of its own with stencil values whenever
 * the component is enabled. Both tasks wait, copy the material they find, set the numbers and put
 * the copy in place. foundMat holds that copy and is the source next time.
 */
#include "app/shelf/widgets/SetStencil.h"

#include "engine/draw/Material.h"
#include "engine/draw/space/Mesh.h"
#include "engine/scene/ComponentTable.h"
#include "engine/ui/Visual.h"

namespace Corvid {
COMPONENT(SetStencilImage, FIELD(graphic), FIELD(reference, "Ref"), FIELD(Compare), FIELD(Pass),
          FIELD(alphaClip))
COMPONENT(SetStencilRenderer, FIELD(render), FIELD(reference, "Ref"), FIELD(Compare), FIELD(Pass),
          FIELD(Fail), FIELD(ZFail), FIELD(alphaClip))

// Whoever else sets the material when this component is shown comes first.
constexpr double SECONDS_FOR_OTHERS = 0.001;

static std::shared_ptr<Material> WithStencil(const Material& material, int reference, int compare, int pass,
                                             bool alphaClip) {
  // The copy matters: the material may be shared, and numbers set on it directly would show on its
  // other users.
  auto own = material.Copy();
  own->SetNumber("_Stencil", reference);
  own->SetNumber("_StencilComp", compare);
  own->SetNumber("_StencilOp", pass);
  own->SetNumber("_UseUIAlphaClip", alphaClip ? 1 : 0);
  return own;
}

Task<> SetStencilImage::SetMaterial() {
  co_await Delay(SECONDS_FOR_OTHERS);
  // Tested after the wait, since the visual may be gone by then.
  if (!graphic) co_return;
  const std::shared_ptr<Material> present = foundMat ? foundMat : graphic->GetMaterial();
  foundMat = WithStencil(present ? *present : Material(), reference, Compare, Pass, alphaClip);
  graphic->SetMaterial(foundMat);
}

Task<> SetStencilRenderer::SetMaterial() {
  co_await Delay(SECONDS_FOR_OTHERS);
  if (!render || render->GetMaterials().empty()) co_return;
  foundMat =
      WithStencil(foundMat ? *foundMat : *render->GetMaterials()[0], reference, Compare, Pass, alphaClip);
  foundMat->SetNumber("_StencilOp_Fail", Fail);
  foundMat->SetNumber("_StencilOp_ZFail", ZFail);
  render->SetMaterial(0, foundMat);
}
}  // namespace Corvid
