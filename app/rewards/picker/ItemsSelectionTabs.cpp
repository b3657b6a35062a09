// The tabs of the items picker.
#include "app/collectibles/picker/CollectiblesSelectionController.h"
#include "app/profile/customization/AvatarSelectionList.h"
#include "app/rewards/picker/ItemsSelectionTabController.h"
#include "app/rewards/trophies/TrophyCollectionController.h"
#include "engine/scene/ComponentTable.h"

namespace Corvid {
// Has no Init of its own: the popup sets this list up through SelectCollectiblesAsync when it is
// shown.
class CollectiblesSelectionTabController final
    : public ItemsSelectionTabController<CollectiblesSelectionController, CollectibleModel> {};

class AvatarsSelectionTabController final
    : public ItemsSelectionTabController<AvatarSelectionList, AvatarCustomizationDefinition> {
  // TabSetUp calls this before it listens to the list and reads its count, so both find the list
  // set up.
  void Init() override { itemsSelectionController->Init(AvatarListType::Mine); }
};

class TrophiesSelectionTabController final
    : public ItemsSelectionTabController<TrophyCollectionController, TrophyModel> {
  // No user means the signed-in user's own trophies; true turns on picking, without which the
  // cells are unselectable.
  void Init() override { itemsSelectionController->Init(std::nullopt, true); }
};

COMPONENT(CollectiblesSelectionTabController, FIELD(itemsSelectionController))
COMPONENT(AvatarsSelectionTabController, FIELD(itemsSelectionController))
COMPONENT(TrophiesSelectionTabController, FIELD(itemsSelectionController))
}  // namespace Corvid
