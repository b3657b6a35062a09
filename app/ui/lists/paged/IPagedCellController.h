// IPagedCellController: the component that shows an item in a cell of a paged list.
#pragma once

namespace Corvid {
template <class TModel>
class IPagedCellController {
 public:
  // Gets an empty model (null for a shared one) where the server counted an item that it then didn't send.
  virtual void Initialize(const TModel& model) = 0;

 protected:
  ~IPagedCellController() = default;
};
}  // namespace Corvid
