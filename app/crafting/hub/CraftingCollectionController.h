// CraftingCollectionController: the choice of the cards that a recipe takes, by hand or by itself.
#pragma once
#include "app/collectibles/picker/CollectiblesSelectionData.h"
#include "app/crafting/CraftingDefinitionModel.h"
#include "engine/scene/Component.h"

namespace Corvid {
class CollectiblesSelectionController;

class CraftingCollectionController final : public Component {
 public:
  // The choice begins with `chosen`. The answer is empty when the user gives up.
  Task<CardCounts> ChooseCards(SelectedCraft selected, CardCounts chosen);

 private:
  Task<CollectibleModels> GetCollectiblesToAutoSelect(std::stop_token token);

  Ref<CollectiblesSelectionController> picker;

  std::optional<SelectedCraft> currentCraft;
};
}  // namespace Corvid
