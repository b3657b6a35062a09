// IPagedCellsHandler: a list view as its pages controller sees it.
#pragma once
#include <any>

#include "app/Corvid.h"
#include "app/ui/lists/scroll/IBaseScrollView.h"

namespace Corvid {
class IPagedCellsHandler {
 public:
  // Asks for the item at an index. The token stops when the view asks for that index again.
  Engine::Event<int, std::stop_token> CellNeedsUpdate;

  virtual Ref<IBaseScrollView> GetScrollView() = 0;
  virtual int GetMaxVisibleItemCount() const = 0;
  virtual void HandleCellDataUpdated(int index, const std::any& data) = 0;

 protected:
  ~IPagedCellsHandler() = default;
};
}  // namespace Corvid
