// SinglePicks: what is picked in a list where each thing can be picked once, by its id.
#pragma once
#include "app/ui/lists/IItemsSelectionController.h"

namespace Corvid {
template <class T>
class SinglePicks : public IItemsSelectionController<T> {
 public:
  using typename IItemsSelectionController<T>::Item;
  using typename IItemsSelectionController<T>::ItemCounts;

  ItemCounts GetSelection() const {
    ItemCounts selection;
    for (const auto& [id, item] : selected) selection[item] = 1;
    return selection;
  }
  int GetSelectedCount() const override { return int(selected.size()); }

  void SetSelectedItems(const ItemCounts& items) override {
    selected.clear();
    for (const auto& [item, count] : items) selected[GetPickId(item)] = item;
    ShowSelection();
  }
  void SetBlockedItems(const OrderedMap<std::string, int>& countsById) override {
    blocked = countsById;
    RefreshCells();
  }
  void RemoveItem(const std::string& id) override {
    if (selected.erase(id) > 0) ShowSelection();
  }
  void SetMaxCount(std::optional<int> count) override {
    maxCount = count;
    RefreshCells();
  }

 protected:
  ~SinglePicks() = default;

  virtual std::string GetPickId(const Item& item) const = 0;
  // Has each cell show its pick mode again.
  virtual void RefreshCells() = 0;

  // Pick and Unpick are for the user's taps: they also raise OnItemCountChanged.
  void Pick(const Item& item) {
    if (!selected.emplace(GetPickId(item), item).second) return;
    this->OnItemCountChanged.Raise(item, 1);
    ShowSelection();
  }
  void Unpick(const Item& item) {
    if (selected.erase(GetPickId(item)) == 0) return;
    this->OnItemCountChanged.Raise(item, -1);
    ShowSelection();
  }
  // Afterwards nothing is selected, blocked or limited.
  void ResetPicks() {
    blocked.clear();
    maxCount.reset();
    SetSelectedItems({});
  }
  SelectableItemViewMode GetPickMode(const Item& item) const {
    using enum SelectableItemViewMode;
    if (blocked.contains(GetPickId(item))) return Disabled;
    if (selected.contains(GetPickId(item))) return Selected;
    return maxCount && GetSelectedCount() >= *maxCount ? SelectableDisabled : Selectable;
  }

 private:
  void ShowSelection() {
    RefreshCells();
    this->OnSelectionChanged.Raise(GetSelection());
  }

  OrderedMap<std::string, Item> selected;
  OrderedMap<std::string, int> blocked;
  std::optional<int> maxCount;
};
}  // namespace Corvid
