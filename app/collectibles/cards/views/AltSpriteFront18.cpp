/*
 * Dresses a front by the name of its card's affiliation: Build runs the common set-up, then gives
 * each listed image one of its two sprites.
 */
#include "app/collectibles/cards/views/AltSpriteFront18.h"

#include "app/collectibles/models/AffiliationModel.h"
#include "app/collectibles/models/CollectibleModel.h"
#include "engine/scene/ComponentTable.h"
#include "engine/ui/Picture.h"

namespace Corvid {

RECORD(AltSpriteFront18::SpriteSwapperData, FIELD(Image), FIELD(DefaultSprite), FIELD(AltSprite))
COMPONENT(AltSpriteFront18, FIELD(spriteSwaps), BASE(CollectibleView))

void AltSpriteFront18::Build(const std::shared_ptr<CollectibleModel>& model,
                             const CollectibleCreationData& data) {
  CollectibleView::Build(model, data);
  const auto affiliation = model ? model->GetAffiliation() : nullptr;
  const bool useAlt = affiliation && affiliation->GetName() == ALT_NAME;
  // Both cases set a sprite, as a pooled view may still show the other one from the card before.
  // Without a model or an affiliation the default is taken.
  for (const SpriteSwapperData& swap : spriteSwaps)
    swap.Image->SetSprite(useAlt ? swap.AltSprite : swap.DefaultSprite);
}
}  // namespace Corvid
