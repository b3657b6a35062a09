// SortFilterPopup: lets the user choose category, sort and filters of a list, in a copy of its model.
#pragma once
#include "app/ui/popups/Popup.h"
#include "app/ui/sorting/SortFilterData.h"

namespace Corvid {
class ToggleBlock;

class SortFilterPopup : public CancellablePopup {
 public:
  using Accepted = std::function<void(const SortFilterData& edited, bool unchanged)>;
  void Initialize(const SortFilterData& data, Accepted acceptCallback, PopupCallback cancelCallback);

  void OnCreated() override;

 private:
  void ShowSortsAndFilters();
  void OnCategoryChanged(int index, bool isOn);
  void OnSortChanged(int index, bool isOn);
  void OnFilterChanged(int index, bool isOn);
  void OnAccept() { Answer(acceptedEvent, modifiedData, originalData.CompareKeys(modifiedData)); }

  Ref<ToggleBlock> categoryBlock, sortBlock, filterBlock;
  Ref<Button> acceptButton;
  SortFilterData originalData, modifiedData;
  Accepted acceptedEvent;
};
}  // namespace Corvid
