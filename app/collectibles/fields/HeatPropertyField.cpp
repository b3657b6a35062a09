/*
 * Looks up a heat tier by its id and shows or hides the view's objects accordingly. Apply keeps
 * the id, because the tiers may come later and ShowTier then runs again with it.
 */
#include "app/collectibles/fields/HeatPropertyField.h"

#include "app/contests/HeatIndexManager.h"
#include "engine/scene/ComponentTable.h"
#include "engine/scene/SceneObject.h"
#include "engine/ui/Picture.h"
#include "engine/ui/Text.h"

namespace Corvid {

COMPONENT(HeatPropertyField, FIELD(heatIndexDisplayObjects), FIELD(heatIndexDisplayText),
          FIELD(heatIndexColor))

void HeatPropertyField::OnCreated() {
  Listen(HeatIndexManager::TiersCame, &HeatPropertyField::ShowTier);
}

TaskResult HeatPropertyField::Apply(const PropertyValue& value) {
  tierId = value.ToText();
  ShowTier();
  // An unknown tier still counts as a success: the lookup's error only travels along as a warning,
  // and an empty id gives none.
  return {true, tierId.empty() ? "" : HeatIndexManager::GetCachedHeatTier(tierId).Error};
}

void HeatPropertyField::ShowTier() {
  const HeatTier tier = HeatIndexManager::GetCachedHeatTier(tierId).Tier;
  ShowAll(heatIndexDisplayObjects, bool(tier));
  if (!tier) return;
  heatIndexColor.Try(&Picture::SetColor, tier->GetColor());
  heatIndexDisplayText.Try(&Text::SetText, tier->DisplayName);
}
}  // namespace Corvid
