// IBaseScrollView: what the three scroll views tell whoever fills their cells. They hold no items themselves.
#pragma once
#include "app/Corvid.h"
#include "app/ui/lists/scroll/ItemRange.h"
#include "app/ui/lists/scroll/ScrollCell.h"

namespace Corvid {
class IBaseScrollView {
 public:
  using CellEvent = Engine::Event<const Ref<ScrollCell>&, int>;  // with the index of its item

  // A cell was put on an item, or has left it.
  // List views hear the first event of each pair, binders the second.
  CellEvent CellActivated, CellAdded;
  CellEvent CellDeactivated, CellRemoved;

  virtual bool IsDragging() const = 0;

 protected:
  ~IBaseScrollView() = default;

  void TellAdded(const Ref<ScrollCell>& cell, int index) {
    cell->GetObject()->Repurpose();  // until it is filled with the same item as before
    CellActivated.Raise(cell, index);
    CellAdded.Raise(cell, index);
  }
  void TellRemoved(const Ref<ScrollCell>& cell, int index) {
    CellDeactivated.Raise(cell, index);
    CellRemoved.Raise(cell, index);
  }
};
}  // namespace Corvid
