/*
 * Gathers the records that tabs hand over during their setup; the lookups by item type search
 * these, so they find nothing before that.
 */
#include "app/rewards/picker/ItemsSelectionTabsIntegrationController.h"

#include "app/ui/widgets/tabs/TabBarController.h"
#include "engine/scene/ComponentTable.h"

namespace Corvid {
COMPONENT(ItemsSelectionTabsIntegrationController, BASE(BaseTabBarIntegrationController))

void ItemsSelectionTabsIntegrationController::SetTabBarVisible(bool visible) {
  tabBar.Show(visible);
}

void ItemsSelectionTabsIntegrationController::DataTransferCallback(
    const std::shared_ptr<TabBaseTransferOBJ>& record) {
  // A record of another type casts to null and is dropped.
  if (auto tab = std::dynamic_pointer_cast<Tab>(record)) tabTransferOBJList.push_back(std::move(tab));
}
}  // namespace Corvid
