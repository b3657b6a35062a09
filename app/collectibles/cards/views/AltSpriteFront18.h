// AltSpriteFront18: a front whose ornaments are others for the cards of one team.
#pragma once
#include "app/Corvid.h"
#include "app/collectibles/cards/views/CollectibleView.h"
#include "engine/draw/pictures/Sprite.h"

namespace Corvid {
class AltSpriteFront18 final : public CollectibleView {
 public:
  static constexpr std::string_view ALT_NAME = "Lantern Quay";
  struct SpriteSwapperData {
    Ref<Picture> Image;
    Sprite DefaultSprite, AltSprite;
  };

  void Build(const std::shared_ptr<CollectibleModel>& model, const CollectibleCreationData& data) override;

 private:
  std::vector<SpriteSwapperData> spriteSwaps;
};
}  // namespace Corvid
