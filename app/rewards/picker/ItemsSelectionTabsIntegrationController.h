// ItemsSelectionTabsIntegrationController: the tabs of the items picker. It knows the list behind each.
#pragma once
#include "app/rewards/picker/ItemsSelectionTabController.h"
#include "app/ui/widgets/tabs/BaseTabBarIntegrationController.h"

namespace Corvid {
class ItemsSelectionTabsIntegrationController final : public BaseTabBarIntegrationController {
 public:
  // Null when no tab has such a list.
  template <class Item>
  Ref<IItemsSelectionController<Item>> GetItemsSelectionController() const {
    const Tab* tab = Find<Item>();
    return tab ? tab->ItemsSelectionController.template As<IItemsSelectionController<Item>>() : nullptr;
  }
  // Sets whether the tab for these items can be opened.
  template <class Item>
  void SetTabVisible(bool visible) {
    if (const Tab* tab = Find<Item>()) SetStateOfTab(tab->TabIndex, visible, {});
  }
  void SetTabBarVisible(bool visible);

  void DataTransferCallback(const std::shared_ptr<TabBaseTransferOBJ>& record) override;

 private:
  using Tab = ItemsSelectionTabTransferOBJ;

  template <class Item>
  const Tab* Find() const {
    const auto tab = std::ranges::find_if(tabTransferOBJList, [](const std::shared_ptr<Tab>& each) {
      return bool(each->ItemsSelectionController.As<IItemsSelectionController<Item>>());
    });
    return tab == tabTransferOBJList.end() ? nullptr : tab->get();
  }

  std::vector<std::shared_ptr<Tab>> tabTransferOBJList;
};
}  // namespace Corvid
