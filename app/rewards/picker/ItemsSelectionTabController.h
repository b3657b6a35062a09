// ItemsSelectionTabController: a tab of the items picker, around the list that things of one kind are picked
// from. Its page gets to know the list, and how many are picked there.
#pragma once
#include "app/ui/lists/IItemsSelectionController.h"
#include "app/ui/widgets/tabs/ITabViewController.h"
#include "engine/scene/Component.h"

namespace Corvid {
struct ItemsSelectionTabTransferOBJ final : TabBaseTransferOBJ {
  ItemsSelectionTabTransferOBJ(int tabIndex, const Ref<Component>& list)
      : TabIndex(tabIndex), ItemsSelectionController(list) {}

  int TabIndex;
  Ref<Component> ItemsSelectionController;
};

template <class Picker, class Item>
class ItemsSelectionTabController : public Component, public ITabViewController {
 public:
  void TabSetUp(const std::shared_ptr<TabBaseAsset>&, int index, StateCallback stateCallback,
                ChangeTabCallback, DataCallback transferData) override {
    tabIndex = index;
    changeState = std::move(stateCallback);
    Init();
    Listen(itemsSelectionController->OnSelectionChanged, &ItemsSelectionTabController::OnSelectionChanged);
    transferData(std::make_shared<ItemsSelectionTabTransferOBJ>(tabIndex, itemsSelectionController));
    ShowCount(itemsSelectionController->GetSelectedCount());
  }
  void OnSceneFocus() override {}
  void HideView() override { Show(false); }
  void ShowView() override { Show(true); }

 protected:
  virtual void Init() {}

  Ref<Picker> itemsSelectionController;

 private:
  void OnSelectionChanged(const typename IItemsSelectionController<Item>::ItemCounts& items) {
    ShowCount(int(items.size()));
  }
  void ShowCount(int count) { changeState(tabIndex, true, count > 0 ? std::optional(count) : std::nullopt); }

  StateCallback changeState;
  int tabIndex = -1;
};
}  // namespace Corvid
