// TwoSidedUICollectibleView: the flat card of lists, slots and panels. One that the user doesn't own may lie
// under a veil.
#pragma once
#include "app/Corvid.h"
#include "app/collectibles/cards/views/MainCollectibleView.h"

namespace Engine {
class Material;
class Visual;
}  // namespace Engine

namespace Corvid {
class TwoSidedUICollectibleView final : public MainCollectibleView {
  void BuildFaces(const std::shared_ptr<CollectibleModel>& model,
                  const CollectibleCreationData& data) override;
  void ShowVeil();
  std::shared_ptr<Material> Tinted(const Material& source) const;

  double BeginFlip(const CollectibleActionParams& parameters) override;
  void ShowFlip(bool rotateFront, double step) override;
  void FlipImmediate(bool rotateFront) override { ShowFlip(rotateFront, 1); }

  Ref<SceneObject> frontAttachPoint, backAttachPoint;
  std::vector<Ref<Visual>> disabledOverlays;
  // The names of the values in the veil's look.
  std::string disabledOverlayColorName = "_ColorTint", disabledOverlayBlurXName = "_blurX",
              disabledOverlayBlurYName = "_blurY";
  bool isVeilTinted = false;
};
}  // namespace Corvid
