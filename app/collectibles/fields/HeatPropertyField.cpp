#include "app/collectibles/fields/HeatPropertyField.h"

#include "app/contests/HeatIndexManager.h"
#include "engine/scene/ComponentTable.h"
#include "engine/scene/SceneObject.h"
#include "engine/ui/Picture.h"
#include "engine/ui/Text.h"

namespace Corvid {

COMPONENT(HeatPropertyField, FIELD(heatIndexDisplayObjects), FIELD(heatIndexDisplayText),
          FIELD(heatIndexColor))

TaskResult HeatPropertyField::Apply(const PropertyValue& value) {
  const std::string id = value.ToText();
  const auto [tier, error] = HeatIndexManager::GetCachedHeatTier(id);
  ShowAll(heatIndexDisplayObjects, bool(tier));
  if (!tier) return {true, id.empty() ? "" : error};
  heatIndexColor.Try(&Picture::SetColor, tier->GetColor());
  heatIndexDisplayText.Try(&Text::SetText, tier->DisplayName);
  return {true};
}
}  // namespace Corvid
