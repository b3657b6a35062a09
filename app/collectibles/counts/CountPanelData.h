// CountPanelData: one requirement of a CollectibleCountPanel: what is counted, how many the user has, and how
// many it takes. Its kinds stand in CountPanelRecords.h.
#pragma once
#include "app/Corvid.h"

namespace Corvid {
class CollectibleCountItem;
class CollectibleCountPanel;

class CountPanelData {
 public:
  CountPanelData() = default;
  CountPanelData(const CountPanelData&) = delete;
  virtual ~CountPanelData() = default;

  std::string ItemId;     // the id of what is counted; empty when nothing has to be fetched
  int CurrentCount = -1;  // below 0: not told
  int TotalCount = 0;

  // Gives back what the record has put on the screen. The record can be shown again.
  void Dispose() { OnDispose(); }

 private:
  virtual void OnDispose() {}
};

// What the panel asks of each kind of record.
class IPanelItemData {
 public:
  // Fills the new item that was made for the record, and shows it.
  virtual void InitPanelItem(const Ref<CollectibleCountItem>& item, int index,
                             const Ref<CollectibleCountPanel>& panel) = 0;

 protected:
  ~IPanelItemData() = default;
};
}  // namespace Corvid
