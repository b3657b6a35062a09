// IItemsSelectionController: a list that things are picked from, as the picker around it sees it.
#pragma once
#include "app/Corvid.h"
#include "engine/base/OrderedMap.h"

namespace Corvid {
// How a cell of such a list looks and answers. Unselectable: the list isn't for picking. SelectableDisabled:
// the selection is full.
enum class SelectableItemViewMode {
  Unknown,
  Disabled,
  Unselectable,
  Selectable,
  SelectableDisabled,
  Selected
};

template <class T>
class IItemsSelectionController {
 public:
  using Item = std::shared_ptr<T>;
  using ItemCounts = OrderedMap<Item, int>;

  Engine::Event<const Item&, int> OnItemCountChanged;  // by the user, and by how many
  Engine::Event<const ItemCounts&> OnSelectionChanged;

  virtual int GetSelectedCount() const = 0;
  virtual void SetSelectedItems(const ItemCounts& items) = 0;
  virtual void SetBlockedItems(const OrderedMap<std::string, int>& countsById) = 0;
  virtual void RemoveItem(const std::string& id) = 0;
  virtual void SetMaxCount(std::optional<int> count) = 0;  // none: any number

 protected:
  ~IItemsSelectionController() = default;
};
}  // namespace Corvid
