/*
 * Compares and prints the settings of a card. Both functions list the fields by hand, so a new
 * setting has to be added to each of them, or a change in it goes unnoticed.
 */
#include "app/collectibles/cards/CollectibleCreationData.h"

#include <tuple>

#include "engine/base/text/Format.h"

namespace Corvid {

bool CollectibleCreationData::operator==(const CollectibleCreationData& other) const {
  const auto settings = [](const CollectibleCreationData& of) {
    // Ties references, so nothing is copied. Layers compare in order: {Type, Count} differs from
    // {Count, Type}, though both name the same overlays.
    return std::tie(of.Type, of.Size, of.AllowRotation, of.CanInteract, of.ShowNotOwned, of.LayerTypes,
                    of.AlwaysShowMyCount, of.SelectionInstanceLimit, of.SelectionOverrideLimit,
                    of.SelectionMode, of.GenerateCelebrationFx, of.UseDefaultCelebration,
                    of.CelebrationScene);
  };
  return settings(*this) == settings(other);
}

std::string CollectibleCreationData::ToString() const {
  // No limit prints as nothing, which keeps it apart from a limit of 0.
  const auto limit = [](std::optional<int> value) { return value ? std::to_string(*value) : ""; };
  std::string layers;
  // The comma goes before every layer but the first, so {Type, Count} becomes "Type,Count".
  for (const CollectibleLayerType layer : LayerTypes) layers += (layers.empty() ? "" : ",") + EnumName(layer);
  return Format("Type={0} ", Type) + Format("Size={0} ", Size) + Format("AllowRotation={0} ", AllowRotation) +
         Format("CanInteract={0} ", CanInteract) + Format("ShowNotOwned={0} ", ShowNotOwned) +
         Format("LayerTypes={0} ", layers) + Format("AlwaysShowMyCount={0} ", AlwaysShowMyCount) +
         Format("SelectionInstanceLimit={0} ", limit(SelectionInstanceLimit)) +
         Format("SelectionOverrideLimit={0} ", limit(SelectionOverrideLimit)) +
         Format("SelectionMode={0}", SelectionMode) +
         Format("GenerateCelebrationFx={0}", GenerateCelebrationFx) +
         Format("UseDefaultCelebration={0}", UseDefaultCelebration) +
         Format("CelebrationScene={0}", CelebrationScene ? "LayeredScene" : "");
}
}  // namespace Corvid
